// The relay of matches of two against two. It carries datagrams between the players and counts what they shoot down. A
// datagram is a row of big-endian 32-bit numbers: its type, its sender's code, and the fields of the type, which
// `game/net/connect_manager.cpp` lists.
import { createSocket } from 'node:dgram';
import { once } from 'node:events';

import { MOST_POINTS } from './checks.js';
import { SECOND, now } from './clock.js';

export const [HANDSHAKE, PLAYER_MOVE, ENEMY_DIE, ENEMY_HP, ACTIVE_SKILL, SCORE, PLAYER_HP, PLAYER_BULLET] = Array(8).keys();
const FIELDS = [0, 2, 4, 3, 1, 2, 1, 1]; // how many each type has
const HEAD = 2;

const [LOWEST, HIGHEST] = [-(2 ** 31), 2 ** 31 - 1];

// A field beyond 32 bits, such as the hit points left after absurd damage, becomes the nearest one.
export function pack(type, code, fields) {
  const datagram = Buffer.alloc(4 * (HEAD + fields.length));
  [type, code, ...fields].forEach((field, i) => {
    if (type === PLAYER_MOVE && i >= HEAD) datagram.writeFloatBE(field, 4 * i);
    else datagram.writeInt32BE(Math.min(HIGHEST, Math.max(LOWEST, field)), 4 * i);
  });
  return datagram;
}

// Undefined when the datagram is too short or of no known type.
export function unpack(datagram) {
  if (datagram.length < 4 * HEAD) return undefined;
  const type = datagram.readInt32BE(0);
  if (!(type in FIELDS) || datagram.length < 4 * (HEAD + FIELDS[type])) return undefined;
  const read = (i) => (type === PLAYER_MOVE ? datagram.readFloatBE(4 * i) : datagram.readInt32BE(4 * i));
  return { type, code: datagram.readInt32BE(4), fields: Array.from({ length: FIELDS[type] }, (_, i) => read(i + HEAD)) };
}

export class Relay {
  socket = createSocket('udp4');
  #places = new Map(); // the address of each player's game, by code
  #matches = new Map(); // by code

  constructor(server) {
    this.server = server;
    this.socket.on('message', (datagram, { address, port }) => this.#take(datagram, `${address}:${port}`));
    this.socket.on('error', (error) => console.error('The match relay:', error.message));
  }

  // Returns the port.
  async listen(port) {
    await once(this.socket.bind(port, '127.0.0.1'), 'listening');
    return this.socket.address().port;
  }

  // Relays between these players until the match is closed. `teams` are two pairs of { code, hear }, in the room's order. A
  // seeded player has `hear(type, code, fields)`, which gets what would be sent to its game.
  open(teams) {
    const match = new RelayedMatch(this, teams);
    for (const { code } of teams.flat()) this.#matches.set(Number(code), match);
    return match;
  }

  close(match) {
    for (const code of this.#matches.keys()) this.leave(match, code);
  }

  // The player has given up or lost the connection.
  leave(match, code) {
    if (this.#matches.get(Number(code)) === match) this.#matches.delete(Number(code));
  }

  // Sends to a player who is still in the match.
  send(match, to, type, code, fields) {
    if (this.#matches.get(Number(to)) !== match) return;
    const [address, port] = this.#places.get(Number(to))?.split(':') ?? [];
    if (port) this.server.post(() => this.socket.send(pack(type, code, fields), Number(port), address));
  }

  // Only a handshake of a player who is logged in binds a code to an address, and none does during a match: anybody can
  // send one, since the codes are public.
  #take(datagram, place) {
    const { type, code, fields } = unpack(datagram) ?? {};
    if (type === HANDSHAKE) {
      const isLoggedIn = [...this.server.sessions].some(({ account }) => Number(account?.code) === code);
      const isTaken = this.#matches.has(code) && this.#places.has(code);
      if (isLoggedIn && !isTaken) this.#places.set(code, place);
    } else if (type !== undefined && this.#places.get(code) === place) {
      this.#matches.get(code)?.take(type, code, fields);
    }
  }
}

class RelayedMatch {
  #relay;
  #teams;

  constructor(relay, teams) {
    this.#relay = relay;
    this.#teams = teams.map((members) => ({ members, tally: new Tally() }));
  }

  // The teams' scores, in their order.
  get scores() {
    return this.#teams.map(({ tally }) => tally.total);
  }

  // What one player has shot down: { score, scoreBonus }.
  pointsOf(code) {
    return this.#teamOf(code).tally.pointsOf(Number(code));
  }

  // Handles what a player's game has sent, or what a seeded player does.
  take(type, code, fields) {
    if (type === HANDSHAKE || type === SCORE) return;
    const { members, tally } = this.#teamOf(code);
    const listeners = type === PLAYER_HP ? this.#players : members;
    for (const player of listeners) if (Number(player.code) !== Number(code)) this.#tell(player, type, code, fields);

    const before = tally.total;
    const [uid, second, third, fourth] = fields;
    if (type === ENEMY_HP) tally.hit(uid, Number(code), third);
    if (type === ENEMY_DIE) tally.died(uid, { score: second, scoreBonus: fourth });
    if (tally.total !== before) for (const player of this.#players) this.#tell(player, SCORE, 0, this.scores);
  }

  leave(code) {
    this.#relay.leave(this, code);
  }

  close() {
    this.#relay.close(this);
  }

  get #players() {
    return this.#teams.flatMap(({ members }) => members);
  }

  #teamOf(code) {
    return this.#teams.find(({ members }) => members.some((player) => Number(player.code) === Number(code)));
  }

  #tell(player, type, code, fields) {
    if (player.hear) player.hear(type, Number(code), fields);
    else this.#relay.send(this, player.code, type, Number(code), fields);
  }
}

const WINDOW = SECOND / 2;

// What a team has shot down. Both partners report each death, also that of an enemy that escaped, and usually before the
// hit that killed it. So an enemy counts once, for the player whose hit is the last one close to the first report.
class Tally {
  #enemies = new Map(); // by uid: { hit: { by, at }, death: { at, points }, killer }

  hit(uid, by, damage) {
    if (damage > 0) this.#learn(uid, { hit: { by, at: now() } });
  }

  died(uid, { score, scoreBonus }) {
    const points = { score: Math.max(0, score), scoreBonus: Math.max(0, scoreBonus) };
    if (!this.#enemies.get(uid)?.death) this.#learn(uid, { death: { at: now(), points } });
  }

  #learn(uid, news) {
    const enemy = { ...this.#enemies.get(uid), ...news };
    const { hit, death } = enemy;
    if (hit && death && Math.abs(hit.at - death.at) <= WINDOW) enemy.killer = hit.by;
    this.#enemies.set(uid, enemy);
  }

  pointsOf(code) {
    return this.#sum(({ killer }) => killer === code);
  }

  get total() {
    const { score, scoreBonus } = this.#sum(({ killer }) => killer !== undefined);
    return score + scoreBonus;
  }

  #sum(counts) {
    const sum = { score: 0, scoreBonus: 0 };
    for (const enemy of this.#enemies.values()) {
      if (!counts(enemy)) continue;
      for (const part of Object.keys(sum)) sum[part] = Math.min(sum[part] + enemy.death.points[part], MOST_POINTS);
    }
    return sum;
  }
}
