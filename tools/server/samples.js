// The server of the older client in game/samples. It is no part of the stand-in: it speaks another protocol, though with
// the same path and many of the same event names, and keeps players of its own. ./play starts it for the scenes "Global"
// and "Private".
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync } from 'node:fs';
import { createServer } from 'node:http';
import { join } from 'node:path';
import { parseArgs } from 'node:util';

import { Server } from 'socket.io';

import { SECOND, startTimer } from './clock.js';
import { defaultFolder } from './folder.js';
import { loopback } from './loopback.js';
import { randomBelow } from './random.js';
import { followPlays } from './scripted.js';
import { Storage } from './storage.js';
import { traceTo } from './trace.js';

const { values: options } = parseArgs({
  options: {
    port: { type: 'string', default: '7788' },
    data: { type: 'string', default: join(defaultFolder, 'samples') },
    trace: { type: 'string' },
    attached: { type: 'boolean' },
    scripted: { type: 'boolean' },
  },
});
if (options.attached) process.stdin.on('end', () => process.exit()).resume();
mkdirSync(options.data, { recursive: true, mode: 0o700 });

const storage = new Storage(options.data);
const players = storage.open('players', () => ({})); // by token
const rooms = new Map(); // by name
const seats = new Map(); // by the id of the latest socket

// ---- matches

const WAITING_TIME = 5; // seconds from a bot's death to the end of the match
const STATE = { DIED: 1, READY: 3 };

// Two players, each with `record` and `send`.
class Room {
  members = [];
  ready = new Set();

  constructor(name) {
    this.name = name;
    rooms.set(name, this);
  }

  tell(event, fields = {}, but = null) {
    for (const member of this.members) if (member !== but) member.send(event, fields);
  }

  join(member) {
    member.room = this;
    this.members.push(member);
    if (this.members.length < 2) return;
    this.tell('wait_for_ready', { map: 1 + randomBelow(5), delayTime: 3, players: this.members.map(({ record }) => record) });
  }

  setReady(member) {
    this.ready.add(member);
    if (this.members.length === 2 && this.ready.size === 2) this.tell('start_game');
  }

  // The winner is the one who says so, or the one who did not die.
  end(winner, dead = null) {
    const infos = this.members.map((member) => {
      const won = member === winner;
      const exp = won ? 20 : 5;
      const { record } = member;
      record[won ? 'win' : 'lose'] += 1;
      record.exp += exp;
      record.medal = Math.max(0, record.medal + (won ? 3 : -1));
      const state = member === dead ? STATE.DIED : STATE.READY;
      return { accountId: record.id, state, exp, result: won ? 1 : -1, medal: record.medal };
    });
    this.tell('end_game', { infos });
    this.close();
  }

  close() {
    if (rooms.get(this.name) === this) rooms.delete(this.name);
    for (const member of this.members.splice(0)) member.room = null;
  }
}

// Scores once a second, and dies after 20.
class Bot {
  room = null;
  record = { id: `bot${randomBelow(1000)}`, firstName: 'Bot', win: 7, lose: 9, exp: 300, medal: 40 };

  send(event) {
    if (event === 'wait_for_ready') this.room.setReady(this);
    if (event === 'start_game') this.play(1);
  }

  play(second, score = 0) {
    startTimer(SECOND, () => {
      const { room } = this;
      if (!room) return;
      const accountId = this.record.id;
      room.tell('score', { accountId, score: score + 100, wave: Math.ceil(second / 5) }, this);
      if (second < 20) return this.play(second + 1, score + 100);
      room.tell('player_died', { accountId, waitingTime: WAITING_TIME }, this);
      startTimer(WAITING_TIME * SECOND, () => this.room === room && room.end(other(room, this), this));
    });
  }
}

const other = (room, member) => room.members.find((each) => each !== member);

function openRoom(name, seat) {
  const room = new Room(name);
  room.join(seat);
  startTimer(3 * SECOND, () => room.members.length === 1 && room.join(new Bot()));
}

// ---- requests; what a handler returns is the reply, under the same event

function logIn(seat, token) {
  seat.token = token;
  seat.record = players[token];
  return seat.record;
}

const guestRequests = {
  get_token(seat) {
    const token = randomUUID();
    players[token] = { id: randomUUID(), firstName: '', win: 0, lose: 0, exp: 0, medal: 0 };
    return { status: 0, token, player: logIn(seat, token) };
  },
  validate_token(seat, { token }) {
    return Object.hasOwn(players, token) ? { status: 0, player: logIn(seat, token) } : { status: 1 };
  },
};

const TEST_ACCOUNT = 'NotARealToken'.repeat(16).slice(0, 202); // that of the scene "Global"
const SOCIAL = { firstName: 'Test', lastName: 'Account', win: 12, lose: 5, exp: 480, medal: 60 };
const NAMES = ['Alva', 'Bruno', 'Chika', 'Dario', 'Elif', 'Farah', 'Goran', 'Hana', 'Ivo', 'Jonna'];

const requests = {
  display_name: ({ record }, { name }) => ((record.firstName = String(name)), {}),
  facebook_connect({ record, token }, { systemToken, facebookToken, facebookId }) {
    if (systemToken !== token) return { status: 2 };
    if (facebookToken !== TEST_ACCOUNT) return { status: 4 };
    return { status: 0, player: { ...record, ...SOCIAL, facebookId } };
  },
  facebook_data_sync: ({ record }, { syncType }) => (syncType === 0 && Object.assign(record, SOCIAL), {}),

  find_opponent(seat) {
    if (seat.room || seat.stopSearch) return { status: 1 };
    seat.stopSearch = startTimer(2 * SECOND, () => {
      seat.stopSearch = null;
      seat.send('find_opponent', { status: 0 });
      const room = new Room(randomUUID());
      room.join(seat);
      room.join(new Bot());
    });
    return { status: 2, timeout: 30 };
  },
  cancel_find_opponent(seat) {
    seat.stopSearch?.();
    seat.stopSearch = null;
    return {};
  },

  create_room(seat, { name }) {
    if (seat.room) return { status: 2 };
    if (name === 'Bot' || rooms.has(name)) return { status: 3 };
    openRoom(name, seat);
    return { status: 0 };
  },
  join_room(seat, { name }) {
    if (seat.room) return { status: 2 };
    const room = name === 'Bot' ? new Room(randomUUID()) : rooms.get(name);
    if (!room || room.members.length > 1) return { status: 3 };
    seat.send('join_room', { status: 0 });
    if (name === 'Bot') room.join(new Bot());
    room.join(seat);
  },
  leave_room(seat) {
    seat.room?.tell('room_destroy');
    seat.room?.close();
    return {};
  },

  player_ready(seat) {
    seat.send('player_ready');
    seat.room?.setReady(seat);
  },
  score: (seat, { score, wave }) => seat.room?.tell('score', { accountId: seat.record.id, score, wave }, seat),
  player_died: (seat) => seat.room?.end(other(seat.room, seat), seat),
  player_win: (seat) => seat.room?.end(seat),

  leaderboard: (seat, { by }) => ({
    leaderboard: {
      type: by,
      players: NAMES.map((firstName, k) => ({ id: `seeded${k}`, firstName, country: 'VN', win: 90 - 7 * k, lose: 10 + k, exp: 5000 - 300 * k, medal: 900 - 60 * k, ranking: k + 1 })),
    },
  }),
};

// ---- connections

// A reconnected client doesn't log in again, but names its last socket.
function seatOf(socket) {
  const last = socket.handshake.query.session;
  const seat = seats.get(last) ?? { send: (event, fields = {}) => seat.socket.emit(event, fields) };
  seats.delete(last);
  seats.set(socket.id, seat);
  seat.socket = socket;
  return seat;
}

const http = createServer((request, response) => response.writeHead(404).end());
const io = new Server(http, loopback);
if (options.scripted) followPlays(http, io);
if (options.trace) traceTo(options.trace, io);

io.on('connection', (socket) => {
  const seat = seatOf(socket);
  socket.onAny((event, request) => {
    const handlers = Object.hasOwn(guestRequests, event) ? guestRequests : seat.record ? requests : {};
    if (!Object.hasOwn(handlers, event)) return;
    try {
      const reply = handlers[event](seat, request ?? {});
      storage.save();
      if (reply) seat.send(event, reply);
    } catch (error) {
      console.error(`${event} failed:`, error);
    }
  });
  socket.on('disconnect', () => startTimer(10 * SECOND, () => seat.socket === socket && requests.leave_room(seat)));
});

await once(http.listen(Number(options.port), '127.0.0.1'), 'listening');
console.log(`The samples' server listens on 127.0.0.1:${http.address().port}`);
