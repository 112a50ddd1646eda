// A match of two against two, from its first player until it is ruled. The fight itself goes through the relay, which has
// the scores.
import { SECOND, now } from './clock.js';
import { Partner, SeededPair } from './pair_bots.js';
import { countMatch, paceOf } from './pair_season.js';
import { playerRecord } from './player.js';

export const [MATCHING, WAIT_FOR_READY, START, END, DESTROY] = [0, 1, 2, 3, 4];
const [LOADING, READY, OUT, ENDED] = [2, 3, 4, 5]; // of a player in the room
const [LEFT, STAYS] = [0, 1]; // the types of "coop_pvp_rematch"

const TEAM_SIZE = 2;
const PLAY_SECONDS = 120;
const READY_WITHIN = 65 * SECOND; // a game that doesn't get ready counts that itself, after a minute
const LIVES = 3;
let rooms = 0;

// A player is { account, spaceship, waves, isSeeded }; a seeded one also has a `speed`, and `data` if the craft is another
// than its own.
export class PairRoom {
  #timers = [];
  #pilots = [];
  state = MATCHING;
  playSeconds = PLAY_SECONDS;
  teams = [[], []];
  waves = { waveCacheIndex: -1, waveCacheData: '' };

  constructor(server, bet) {
    Object.assign(this, { server, bet, id: `pair-${now()}-${++rooms}` });
  }

  get players() {
    return this.teams.flat();
  }
  get humans() {
    return this.players.filter(({ isSeeded, state }) => !isSeeded && state !== OUT);
  }
  get isOver() {
    return this.state >= END;
  }
  playerOf(account) {
    return this.players.find((player) => player.account === account);
  }
  partnerOf(player) {
    return this.teams.find((team) => team.includes(player)).find((other) => other !== player);
  }

  // The teams' scores.
  get scores() {
    return this.match?.scores ?? [0, 0];
  }
  // The points a second that two seeded players of usual speed make together.
  get pace() {
    const paces = this.humans.map(({ account }) => paceOf(account));
    return paces.reduce((sum, pace) => sum + pace, 0) / Math.max(1, paces.length);
  }

  // ---- matching

  // The team in which so many more players can sit together.
  freeTeam(count) {
    return this.state === MATCHING ? this.teams.find((team) => team.length + count <= TEAM_SIZE) : undefined;
  }

  seat(team, player) {
    team.push({ ...player, bet: this.bet, lives: LIVES, state: LOADING });
    if (this.waves.waveCacheIndex === -1 && player.waves?.waveCacheData) this.waves = player.waves;
    if (this.freeTeam(1)) this.tell();
    else this.#wait();
  }

  // Leaves the seat to others.
  unseat(account) {
    for (const team of this.teams) {
      const place = team.findIndex((player) => player.account === account);
      if (place >= 0) team.splice(place, 1);
    }
    this.tell();
  }

  // ---- the match

  #wait() {
    this.state = WAIT_FOR_READY;
    for (const player of this.players) if (player.isSeeded) player.state = READY;
    this.match = this.server.relay.open(this.teams.map((team) => this.#pilot(team)));
    this.tell();
    this.after(READY_WITHIN, () => this.destroy());
  }

  // The members of a team as the relay takes them. Two seeded players fly by a plan, and one is a partner who really fights.
  #pilot(team) {
    const seeded = team.filter(({ isSeeded }) => isSeeded);
    const isPair = seeded.length === TEAM_SIZE;
    const partners = isPair ? [] : seeded.map((player) => new Partner(this, player));
    this.#pilots.push(...partners, ...(isPair ? [new SeededPair(this, seeded)] : []));
    return team.map((player) => ({
      code: player.account.code,
      hear: partners.find((partner) => partner.player === player)?.hear,
    }));
  }

  ready(account) {
    this.playerOf(account).state = READY;
    if (this.state !== WAIT_FOR_READY || !this.players.every(({ state }) => state === READY)) return;
    this.#stopTimers();
    this.state = START;
    this.started = now();
    this.tell();
    for (const pilot of this.#pilots) pilot.start();
    this.#watch();
    this.after(PLAY_SECONDS * SECOND, () => this.#rule());
  }

  // The others hear of a last life, so that the ship leaves their screens.
  died(account) {
    const player = this.playerOf(account);
    if (this.state !== START || player.lives < 1) return;
    player.lives = 0;
    player.died = now();
    this.#tellOthers(player, 'coop_pvp_player_died', { code: account.code });
    this.#hurry();
  }

  // Nobody has to watch the rest of the seeded players' flight at its own pace. While somebody flies against them, also a
  // partner who is left alone, they keep it.
  #hurry() {
    const rivals = this.teams.filter((team) => !team.every(({ isSeeded }) => isSeeded));
    if (this.isHurried || rivals.flat().some(({ lives }) => lives > 0)) return;
    this.isHurried = true;
    for (const pilot of this.#pilots) pilot.hurry?.();
  }

  endIn(seconds) {
    for (const { account } of this.humans) this.server.send(account.code, 'pvp_time_remaining', { amount: seconds });
    this.after(seconds * SECOND, () => this.#rule());
  }

  // The player gives up or has lost the connection.
  leave(account) {
    const player = this.playerOf(account);
    this.#tellOthers(player, 'coop_pvp_player_out', { player: playerRecord(this.server, account) });
    player.lives = 0;
    player.state = OUT;
    this.match.leave(account.code);
    if (this.state === WAIT_FOR_READY) this.destroy();
    else if (this.humans.length) this.#hurry();
    else this.#rule();
  }

  destroy() {
    this.#close(DESTROY);
    this.tell();
  }

  // ---- the ruling

  // A match is decided when both teams are out, or when the one that still flies leads.
  #watch() {
    const flying = this.teams.map((team) => team.some(({ lives }) => lives > 0));
    const [one, two] = this.scores;
    if ((!flying[0] && (!flying[1] || two > one)) || (!flying[1] && one > two)) this.#rule();
    else this.after(SECOND, () => this.#watch());
  }

  #rule() {
    if (this.state !== START) return;
    const { scores } = this;
    this.results = this.teams.map((_, index) => Math.sign(scores[index] - scores[1 - index]));
    this.teams.forEach((team, index) => {
      const last = Math.max(...team.map(({ died }) => died ?? now()));
      const pace = scores[index] / Math.max(1, (last - this.started) / SECOND);
      for (const player of team) {
        Object.assign(player, this.match.pointsOf(player.account.code));
        const hasLeft = player.state === OUT;
        player.seasonScoreRewards = hasLeft
          ? countMatch(player.account, -1)
          : countMatch(player.account, this.results[index], pace);
        if (!hasLeft) player.state = ENDED;
      }
    });
    this.#close(END);
    this.tell();
  }

  #close(state) {
    this.#stopTimers();
    for (const pilot of this.#pilots) pilot.stop();
    this.match?.close();
    this.state = state;
  }

  // ---- a rematch

  // Tells both partners what one of them wants. Returns whether both want to fly again.
  rematch(account, type) {
    const player = this.playerOf(account);
    const partner = this.partnerOf(player);
    player.stays = type === STAYS && partner.state !== OUT;
    if (type === LEFT) player.state = OUT;
    for (const { account: member, state, isSeeded } of [player, partner]) {
      if (!isSeeded && (state !== OUT || member === account)) {
        this.server.send(member.code, 'coop_pvp_rematch', { code: account.code, type });
      }
    }
    return player.stays && partner.stays;
  }

  // ---- messages and timers

  // The record of "coop_pvp_room_info".
  get record() {
    const isMatching = this.state === MATCHING;
    return {
      id: this.id,
      state: this.state,
      playTime: PLAY_SECONDS,
      remainTime: this.state === START ? Math.ceil(PLAY_SECONDS - (now() - this.started) / SECOND) : 0,
      players: isMatching ? this.players.map((player) => this.#member(player)) : [],
      teams: isMatching ? [] : this.teams.map((team, index) => this.#team(team, index)),
      ...this.waves,
    };
  }

  #team(team, index) {
    const members = team.map((player) => this.#member(player));
    return { index, members, score: this.scores[index], result: this.results?.[index] ?? 0 };
  }

  #member({ account, data, state, score = 0, scoreBonus = 0, seasonScoreRewards = 0, spaceship, bet }) {
    const player = playerRecord(this.server, account);
    if (data) player.data = data;
    return { state, score, scoreBonus, seasonScoreRewards, goldBet: bet, spaceship, player };
  }

  // Sends the room to its players.
  tell() {
    const data = this.record;
    for (const { account } of this.humans) this.server.send(account.code, 'coop_pvp_room_info', { data });
  }

  #tellOthers(player, event, fields) {
    for (const other of this.humans) if (other !== player) this.server.send(other.account.code, event, fields);
  }

  after(delay, action) {
    this.#timers.push(this.server.after(delay, action));
  }

  #stopTimers() {
    for (const cancel of this.#timers.splice(0)) cancel();
  }
}
