// A match of one against one, from the moment that both players are known until it is ruled. A seeded player's run is
// played by the room itself.
import { Flight } from './bots.js';
import { MOST_POINTS, isCount, objectIn } from './checks.js';
import { SECOND, now, secondsUntil } from './clock.js';
import { countryOf, playerRecord } from './player.js';
import { FIRST_RATING, rankOf, ratingOf } from './ranks.js';

export const PLAY_SECONDS = 120;
const READY_WITHIN = 20 * SECOND;
const HASTE = 4; // how much faster a seeded player's run goes on once nobody else flies
const [WIN, LOSE, DRAWN] = [1, -1, 0];
const [OUT_IN_SEARCH, OUT_IN_LEVEL] = [4, 5]; // the status of "player_out", by the screen of the one who hears it
const [DIED, OUT] = [1, 2]; // the state in a result

const POINTS = { [WIN]: 20, [DRAWN]: 0, [LOSE]: -12 };
let rooms = 0;

// What a result would do to a rating, which never falls below the first one.
export const changeOf = (rating, result) => Math.max(POINTS[result], FIRST_RATING - rating);

const other = ({ players }, player) => players[1 - players.indexOf(player)];
const total = ({ score, scoreBonus }) => score + scoreBonus;

const STRONGEST_SHIPS = Array(10).fill(6); // the tournament lends all ships at their highest rank

function shipOf({ progress }, kind) {
  const { selectedShip, selectedShipTournament, listRankPlane } = objectIn(progress?.data) ?? {};
  const [ship, ranks] = kind === 'tournament' ? [selectedShipTournament, STRONGEST_SHIPS] : [selectedShip, listRankPlane];
  return { selectedShip: isCount(ship) ? ship : 1, listRankPlane: Array.isArray(ranks) ? ranks : [] };
}

// The record of a match for those who watch it. The players are { account, score, scoreBonus, result, left }.
export const roomInfo = ({ roomId, kind, isOver, secondsLeft, players }) => ({
  roomId,
  state: isOver ? 2 : 1,
  map: 1,
  timeRemaining: secondsLeft,
  playerResults: players.map(({ account, score, scoreBonus, result, left }) => ({
    code: account.code,
    name: account.progress?.name ?? '',
    country: countryOf(account),
    facebookId: account.facebookId ?? '',
    vipPoint: account.progress?.vip ?? 0,
    state: left ? OUT : 0,
    score,
    scoreBonus,
    result: result ?? DRAWN,
    playerLevel: rankOf(account.ratings?.[kind]),
    ...shipOf(account, kind),
  })),
});

// `players` are two of { account, bet, spaceship, waves, run }; a seeded player has a run. `kind` says which rating counts,
// and `type` is that of the messages. `onStart` hears of each player who isn't seeded. `onEnd` hears of each player's result,
// and may return further fields of it.
export class MatchRoom {
  #timers = [];
  state = 'waiting';

  constructor(server, { players, kind, type, onStart, onEnd }) {
    Object.assign(this, { server, players, kind, type, onStart, onEnd, roomId: `room-${now()}-${++rooms}` });
    for (const player of players)
      Object.assign(player, { ready: !!player.run, lives: 3, score: 0, scoreBonus: 0, left: false });
    const records = players.map(({ account }) => playerRecord(server, account));
    const [{ waves }] = players;
    for (const player of players) {
      const rating = this.#ratingOf(player);
      this.#send(player, 'find_opponent', {
        players: records,
        winEloPoint: changeOf(rating, WIN),
        drawEloPoint: changeOf(rating, DRAWN),
        loseEloPoint: changeOf(rating, LOSE),
        bet: player.bet,
        type,
      });
      this.#send(player, 'wait_for_ready', {
        roomId: this.roomId,
        map: 1,
        players: records,
        playTime: PLAY_SECONDS,
        ...waves,
      });
    }
    this.#after(READY_WITHIN, () => this.#destroy());
  }

  get isOver() {
    return this.state === 'over';
  }
  get secondsLeft() {
    return this.isOver ? 0 : secondsUntil(this.ends);
  }
  get record() {
    return roomInfo(this);
  }

  playerOf(account) {
    return this.players.find((player) => player.account === account);
  }

  ready(account) {
    this.playerOf(account).ready = true;
    if (this.state !== 'waiting' || !this.players.every(({ ready }) => ready)) return;
    this.#stopTimers();
    this.state = 'playing';
    this.started = now();
    this.ends = this.started + PLAY_SECONDS * SECOND;
    this.#broadcast('start_game', { roomId: this.roomId, playTime: PLAY_SECONDS });
    this.#after(PLAY_SECONDS * SECOND, () => this.#rule());
    for (const player of this.players) player.run ? this.#fly(player) : this.onStart?.(player);
  }

  score(account, { score, scoreBonus, datas }) {
    const player = this.playerOf(account);
    if (player.lives < 1 && this.state === 'playing') return; // a dead player's score stands
    if (isCount(score, MOST_POINTS)) player.score = score;
    if (isCount(scoreBonus, MOST_POINTS)) player.scoreBonus = scoreBonus;
    this.#relay(player, isCount(Number(datas)) ? Number(datas) : player.lives);
  }

  died(account) {
    const player = this.playerOf(account);
    if (this.state !== 'playing' || player.lives < 1) return;
    this.#lose(player);
  }

  // The player gives up or has lost the connection.
  leave(account) {
    const player = this.playerOf(account);
    const rival = other(this, player);
    player.left = true;
    const record = playerRecord(this.server, account);
    for (const status of this.state === 'playing' ? [OUT_IN_LEVEL] : [OUT_IN_SEARCH, OUT_IN_LEVEL])
      this.#send(rival, 'player_out', { status, player: record });
    this.state === 'playing' ? this.#rule(rival) : this.#close();
  }

  // ---- a seeded player's run

  #fly(player) {
    player.flight = new Flight(this.server, player.run, ({ score, lives }) => {
      player.score = score;
      this.#relay(player, lives);
      if (lives < 1 && this.state === 'playing') this.#lose(player);
    });
  }

  // Nobody has to watch the rest of a seeded player's run at its own pace.
  #hurry({ flight }) {
    const left = Math.ceil((PLAY_SECONDS - flight.flown) / HASTE);
    this.ends = now() + left * SECOND;
    this.#broadcast('pvp_time_remaining', { amount: left });
    this.#after(left * SECOND, () => this.#rule());
    flight.hurry(HASTE);
  }

  // ---- the ruling

  #lose(player) {
    player.lives = 0;
    player.died = now();
    this.#broadcast('player_died', { code: player.account.code });
    this.#ruleIfDecided();
    const rival = other(this, player);
    if (this.state === 'playing' && rival.run && rival.lives > 0) this.#hurry(rival);
  }

  // A match is decided when both are out, or when the one who still flies leads.
  #ruleIfDecided() {
    const flying = this.players.filter(({ lives }) => lives > 0);
    const [survivor] = flying;
    if (flying.length === 2) return;
    if (!survivor || total(survivor) > total(other(this, survivor))) this.#rule();
  }

  #rule(winner = this.#leader()) {
    if (this.state !== 'playing') return;
    this.#close();
    const infos = this.players.map((player) => {
      const result = winner ? (player === winner ? WIN : LOSE) : DRAWN;
      player.result = result;
      const { account } = player;
      const exp = changeOf(this.#ratingOf(player), result);
      account.ratings = { ...account.ratings, [this.kind]: this.#ratingOf(player) + exp };
      const seconds = ((player.died ?? now()) - this.started) / SECOND;
      const more = this.onEnd(player, result, total(player) / Math.max(seconds, 1));
      return {
        ...more,
        code: account.code,
        name: account.progress?.name ?? '',
        state: player.left ? OUT : player.lives < 1 ? DIED : 0,
        score: player.score,
        scoreBonus: player.scoreBonus,
        exp,
        result,
        goldBet: result < 0 ? -player.bet : player.bet,
        playerLevel: rankOf(account.ratings[this.kind]),
        spaceship: player.spaceship,
      };
    });
    this.#broadcast('end_game', { roomId: this.roomId, infos, type: this.type });
  }

  #leader() {
    const [one, two] = this.players;
    return total(one) === total(two) ? undefined : total(one) > total(two) ? one : two;
  }

  // ---- messages and timers

  #ratingOf = ({ account }) => ratingOf(account, this.kind);

  #relay(player, lives) {
    if (player.lives > 0 || this.state !== 'playing') player.lives = lives;
    const { account, score, scoreBonus } = player;
    this.#broadcast('score', { code: account.code, score, scoreBonus, wave: -1, datas: String(player.lives) });
    if (this.state === 'playing') this.#ruleIfDecided();
  }

  #destroy() {
    this.#broadcast('room_destroy', { roomId: this.roomId });
    this.#close();
  }

  #close() {
    this.#stopTimers();
    for (const { flight } of this.players) flight?.stop();
    this.state = 'over';
  }

  #broadcast(event, fields) {
    for (const player of this.players) this.#send(player, event, fields);
  }

  #send({ account, left }, event, fields) {
    if (!left) this.server.send(account.code, event, fields);
  }

  #after(delay, action) {
    this.#timers.push(this.server.after(delay, action));
  }

  #stopTimers() {
    for (const cancel of this.#timers.splice(0)) cancel();
  }
}
