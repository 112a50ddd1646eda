// The server of the older client in game/samples. It is no part of the stand-in: it speaks another protocol, though with
// the same path and many of the same event names, and keeps players of its own.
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
const players = storage.open('players', () => ({})); // their records, by token
const newPlayer = (firstName) => ({ id: randomUUID().slice(0, 8), firstName, win: 0, lose: 0, exp: 0, medal: 0 });

// ---- matches; a member is a client's seat or a bot, with a `record` and `send`

const rooms = new Map(); // by name
const WAITING_TIME = 5; // seconds from a bot's death to the end
const DIED = 1, READY = 3;

class Room {
  members = [];
  ready = new Set();

  constructor(name, ...members) {
    rooms.set((this.name = name), this);
    for (const member of members) this.join(member);
  }
  tell(event, fields = {}, but = null) {
    for (const member of this.members) if (member !== but) member.send(event, fields);
  }
  join(member) {
    member.room = this;
    this.members.push(member);
    const wholeRoom = { map: 1, delayTime: 3, players: this.members.map(({ record }) => record) };
    if (this.members.length === 2) this.tell('wait_for_ready', wholeRoom);
  }
  setReady(member) {
    this.ready.add(member);
    if (this.ready.size === 2) this.tell('start_game');
  }
  end(hasWon, dead = null) {
    if (this.ready.size < 2 || this.members.length < 2) return;
    const infos = this.members.map((member) => {
      const { record } = member, won = hasWon(member), exp = won ? 20 : 5;
      record[won ? 'win' : 'lose'] += 1;
      record.exp += exp;
      record.medal += won ? 3 : 0;
      return { accountId: record.id, state: member === dead ? DIED : READY, exp, result: won ? 1 : -1, medal: record.medal };
    });
    this.tell('end_game', { infos });
    this.close();
  }
  close() {
    rooms.delete(this.name);
    for (const member of this.members.splice(0)) member.room = null;
  }
}

// Scores once a second, and dies after 20.
class Bot {
  record = newPlayer('Bot');

  send(event) {
    if (event === 'wait_for_ready') this.room.setReady(this);
    if (event === 'start_game') this.play(this.room, 1);
  }
  play(room, second) {
    startTimer(SECOND, () => {
      if (!this.room) return;
      const accountId = this.record.id;
      room.tell('score', { accountId, score: 100 * second, wave: Math.ceil(second / 5) }, this);
      if (second < 20) return this.play(room, second + 1);
      room.tell('player_died', { accountId, waitingTime: WAITING_TIME }, this);
      startTimer(WAITING_TIME * SECOND, () => room.end((member) => member !== this, this));
    });
  }
}

// ---- requests; what a handler returns is the reply, under the same event

const guestRequests = {
  get_token(seat) {
    seat.token = randomUUID();
    seat.record = players[seat.token] = newPlayer('');
    return { status: 0, token: seat.token, player: seat.record };
  },
  validate_token(seat, { token }) {
    if (!Object.hasOwn(players, token)) return { status: 1 };
    seat.token = token;
    seat.record = players[token];
    return { status: 0, player: seat.record };
  },
};

const TEST_TOKEN = 'NotARealToken'.repeat(16).slice(0, 202); // of the test account in the scene "Global"
const TEST_ACCOUNT = { firstName: 'Test', lastName: 'Account', win: 12, lose: 5, exp: 480, medal: 60 };
const LEADERS = ['Alva', 'Bruno', 'Chika', 'Dario', 'Elif', 'Farah', 'Goran', 'Hana', 'Ivo', 'Jonna'].map(
  (name, k) => ({ ...newPlayer(name), win: 90 - 7 * k, lose: 10 + k, exp: 5000 - 300 * k, medal: 900 - 60 * k, ranking: k + 1 }),
);

const requests = {
  display_name: ({ record }, { name }) => ((record.firstName = String(name)), {}),
  facebook_connect({ record, token }, { systemToken, facebookToken, facebookId }) {
    if (systemToken !== token) return { status: 2 };
    return facebookToken === TEST_TOKEN ? { status: 0, player: { ...record, ...TEST_ACCOUNT, facebookId } } : { status: 4 };
  },
  facebook_data_sync: ({ record }, { syncType }) => (syncType === 0 && Object.assign(record, TEST_ACCOUNT), {}),
  leaderboard: (seat, { by }) => ({ leaderboard: { type: by, players: LEADERS } }),

  find_opponent(seat) {
    if (seat.room || seat.stopSearch) return { status: 1 };
    seat.stopSearch = startTimer(2 * SECOND, () => {
      seat.stopSearch = null;
      seat.send('find_opponent', { status: 0 });
      new Room(randomUUID(), seat, new Bot());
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
    const room = new Room(name, seat);
    startTimer(3 * SECOND, () => room.members.length === 1 && room.join(new Bot()));
    return { status: 0 };
  },
  join_room(seat, { name }) {
    if (seat.room) return { status: 2 };
    const room = name === 'Bot' ? new Room(randomUUID(), new Bot()) : rooms.get(name);
    if (room?.members.length !== 1) return { status: 3 };
    seat.send('join_room', { status: 0 });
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
  player_died: (seat) => seat.room?.end((member) => member !== seat, seat),
  player_win: (seat) => seat.room?.end((member) => member === seat),
};

// ---- connections

const seats = new Map(); // by the id of their latest socket

// A client that comes back doesn't log in again, but names its last socket.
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
  // Its match ends unless it comes back soon.
  socket.on('disconnect', () => startTimer(10 * SECOND, () => seat.socket === socket && requests.leave_room(seat)));
});

await once(http.listen(Number(options.port), '127.0.0.1'), 'listening');
console.log(`The samples' server listens on 127.0.0.1:${http.address().port}`);
