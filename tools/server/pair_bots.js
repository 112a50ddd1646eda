// How seeded players fly in matches of two against two.
import { Flight, drawRun } from './bots.js';
import { SECOND, now, startTimer } from './clock.js';
import { draw, randomBelow } from './random.js';
import { ACTIVE_SKILL, ENEMY_DIE, ENEMY_HP, PLAYER_BULLET, PLAYER_HP, PLAYER_MOVE } from './relay.js';

const HASTE = 4; // how much faster two seeded players go on once nobody else flies

// Two of them, whose runs are drawn before the match. What they shoot down exists only as datagrams.
export class SeededPair {
  #shot = 0;

  constructor(room, players) {
    Object.assign(this, { room, players, flights: [] });
  }

  start() {
    const { room, players } = this;
    this.flights = players.map((player) => {
      let score = 0;
      const run = drawRun((room.pace * player.speed) / players.length, room.playSeconds);
      return new Flight(room.server, run, (step) => {
        if (step.score > score) this.#shoot(player, step.score - score);
        if (step.lives !== player.lives) this.#lose(player, step.lives);
        score = step.score;
      });
    });
  }

  #shoot({ account }, points) {
    const uid = ++this.#shot;
    this.room.match.take(ENEMY_HP, account.code, [uid, 0, 1]);
    this.room.match.take(ENEMY_DIE, account.code, [uid, points, 0, 0]);
  }

  #lose(player, lives) {
    this.room.match.take(PLAYER_HP, player.account.code, [lives]);
    if (lives < 1) this.room.died(player.account);
    else player.lives = lives;
  }

  // Goes on faster, and ends the match with the runs.
  hurry() {
    const [flight] = this.flights;
    const left = this.room.playSeconds - flight.flown;
    for (const each of this.flights) each.hurry(HASTE);
    this.room.endIn(Math.ceil(left / HASTE));
  }

  stop() {
    for (const flight of this.flights) flight.stop();
  }
}

const STEP = 16; // ms between two positions, which a game shows as they come: about a frame
const [LOWEST, HIGHEST] = [-4.9, -3.3]; // where it flies, in units of the level
const [INNER, OUTER] = [0.5, 3]; // and how far from the middle
const [SEAT, ARRIVAL] = [1.34, -4.6]; // where the ships have flown in, from the middle and in height
const TOP_SPEED = 4;
const LINGERING = 0.2; // times its speed while it hits something
const SHARE = 0.8; // of the damage that the player does with a hit
const FIRST_DAMAGE = 20; // until the player has hit something
const HITS_KEPT = 20;
const OUTLIVES = 15 * SECOND;

// The partner of a human player. The player's game shows its ship, whose shots do no damage there but are reported: so it
// learns which enemies they strike, and answers with damage of its own.
export class Partner {
  #place = { x: 0, y: ARRIVAL };
  #speed = { x: 0, y: 0 };
  #aim = { x: 0, y: ARRIVAL, until: 0 };
  #mate = 0; // where the player is, from left to right
  #damages = [];
  #enemies = new Map(); // the hit points that it has left to each, by uid
  #lastHit = 0;
  #stops = [];

  constructor(room, player) {
    Object.assign(this, { room, player });
  }

  // The first of a team flies in on the right.
  start() {
    this.#mate ||= this.room.teams.some(([first]) => first === this.player) ? -SEAT : SEAT;
    this.#place.x = -Math.sign(this.#mate) * SEAT;
    this.#repeat(() => STEP, () => this.#move());
    this.#repeat(() => draw(18, 30) * SECOND, () => this.#send(PLAYER_BULLET, 1));
    this.#repeat(() => draw(25, 45) * SECOND, () => this.#send(ACTIVE_SKILL, randomBelow(2)));
    this.#repeat(() => draw(35, 70) * SECOND, () => this.player.lives > 1 && this.#lose());
  }

  // It changes nothing that is kept, and moves too often for an act of the server each time.
  #repeat(delay, action) {
    let cancel;
    const wait = () => (cancel = startTimer(delay(), () => (action(), wait())));
    wait();
    this.#stops.push(() => cancel());
  }

  stop() {
    for (const stop of this.#stops.splice(0)) stop();
  }

  // Gets what the relay sends to its game.
  hear = (type, code, fields) => {
    if (type === PLAYER_MOVE) this.#mate = fields[0];
    if (type === ENEMY_HP) this.#hit(...fields);
    const isMate = Number(this.room.partnerOf(this.player).account.code) === code;
    if (type === PLAYER_HP && isMate && fields[0] < 1) this.room.after(OUTLIVES, () => this.#leave());
  };

  // ---- shots

  #hit(uid, left, damage) {
    if (damage > 0) {
      this.#damages = [...this.#damages, damage].slice(-HITS_KEPT);
      return;
    }
    if (this.player.lives < 1) return;
    this.#lastHit = now();
    // The shots of a volley all report the same hit points.
    const before = Math.min(left, this.#enemies.get(uid) ?? Infinity);
    const mine = Math.max(1, Math.round(SHARE * this.#usualDamage));
    this.#enemies.set(uid, before - mine);
    this.#send(ENEMY_HP, uid, before - mine, mine);
  }

  get #usualDamage() {
    const hits = this.#damages;
    return hits.length ? hits.reduce((sum, damage) => sum + damage) / hits.length : FIRST_DAMAGE;
  }

  // ---- flying

  // It sweeps the side that the player leaves free.
  #move() {
    const seconds = STEP / SECOND;
    const { x, y } = this.#place;
    if (now() >= this.#aim.until || Math.abs(this.#aim.x - x) < 0.1) {
      const side = this.#mate > 0 ? -1 : 1;
      this.#aim = { x: side * draw(INNER, OUTER), y: draw(LOWEST, HIGHEST), until: now() + draw(0.8, 2) * SECOND };
    }
    const top = TOP_SPEED * (now() - this.#lastHit < 0.4 * SECOND ? LINGERING : 1);
    for (const axis of ['x', 'y']) {
      const wanted = Math.max(-top, Math.min(top, 3 * (this.#aim[axis] - this.#place[axis])));
      this.#speed[axis] += (wanted - this.#speed[axis]) * 5 * seconds;
      this.#place[axis] += this.#speed[axis] * seconds;
    }
    this.#send(PLAYER_MOVE, this.#place.x, this.#place.y);
  }

  #lose() {
    this.#send(PLAYER_HP, --this.player.lives);
  }

  #leave() {
    this.stop();
    this.#send(PLAYER_HP, 0);
    this.room.died(this.player.account);
  }

  #send(type, ...fields) {
    this.room.match.take(type, this.player.account.code, fields);
  }
}
