// Tests of what the features stand on: node --test tools/server/test.js
import assert from 'node:assert/strict';
import { createSocket } from 'node:dgram';
import { on, once } from 'node:events';
import { mkdtempSync, readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

import { Server as SocketServer } from 'socket.io';
import { WebSocket } from 'ws';

import { warOf } from './clan_war.js';
import { clansOf, join as joinClan } from './clans.js';
import { DAY, MINUTE, SECOND, now, setClock } from './clock.js';
import { requestLines } from './features/card_requests.js';
import { requests as chatting } from './features/chat.js';
import { requests as warring } from './features/clan_war.js';
import { requests as leading } from './features/clans.js';
import { requests as duelling } from './features/duels.js';
import { requests as watching } from './features/live_scores.js';
import { addMail, requests as mailing } from './features/mail.js';
import { matchKinds, requests as matching } from './features/matches.js';
import { requests as buying } from './features/purchases.js';
import { parse } from './json.js';
import { roomInfo } from './match_room.js';
import { PairRoom } from './pair_room.js';
import { keepProgress, playerRecord } from './player.js';
import { recovery, supportRecovery } from './recovery.js';
import { ENEMY_DIE, ENEMY_HP, HANDSHAKE, PLAYER_HP, PLAYER_MOVE, Relay, SCORE, pack, unpack } from './relay.js';
import { seededPlayers } from './seeded_players.js';
import { Server } from './server.js';
import { Storage } from './storage.js';

function makeServer(context) {
  const folder = mkdtempSync(join(tmpdir(), 'stand-in-'));
  context.after(() => rmSync(folder, { recursive: true }));
  return new Server(folder, []);
}

test('everything is saved before the reply, and the reply leaves before the news', (context) => {
  const server = makeServer(context);
  const saved = () => JSON.parse(readFileSync(join(server.folder, 'clans.json')));
  const sent = [];
  const act = () => {
    server.post(() => sent.push(['news', ...saved()]));
    server.storage.open('clans', () => []).push('Vega');
    return 'reply';
  };
  server.act('found_clan', act, (reply) => sent.push([reply, ...saved()]));
  assert.deepEqual(sent, [
    ['reply', 'Vega'],
    ['news', 'Vega'],
  ]);
});

test('an act that fails sends nothing, and the next one works', (context) => {
  const server = makeServer(context);
  context.mock.method(console, 'error', () => {});
  const sent = [];
  server.act('broken', () => {
    server.post(() => sent.push('half a story'));
    throw new Error('a fault in a feature');
  });
  server.act('sound', () => server.post(() => sent.push('news')));
  assert.deepEqual(sent, ['news']);
});

test("timers run in their order on a test's time, and can be cancelled", (context) => {
  const server = makeServer(context);
  setClock(0);
  const ran = [];
  const note = (name) => () => ran.push([name, now()]);
  server.after(2 * SECOND, note('second'));
  server.after(SECOND, note('first'));
  const cancel = server.after(SECOND, note('never'));
  server.after(3 * SECOND, () => server.after(MINUTE, note('later')));
  cancel();
  setClock(900);
  assert.deepEqual(ran, []);
  setClock(5 * SECOND);
  setClock(MINUTE + 5 * SECOND);
  assert.deepEqual(ran, [
    ['first', 5000],
    ['second', 5000],
    ['later', 65000],
  ]);
});

test('the relay carries datagrams between logged-in players only', async (context) => {
  const server = makeServer(context);
  const relay = new Relay(server);
  const port = await relay.listen(0);
  context.after(() => relay.socket.close());
  const join = async (code) => {
    const game = createSocket('udp4');
    context.after(() => game.close());
    game.connect(port, '127.0.0.1');
    await once(game, 'connect');
    if (code) server.sessions.add({ account: { code: String(code) } });
    return {
      send: (type, sender, ...fields) => game.send(pack(type, sender, fields)),
      next: async () => unpack((await once(game, 'message'))[0]),
      cutOff: () => game.send(pack(ENEMY_HP, code, [7, 10])),
    };
  };
  const [ada, ben, eve, stranger] = await Promise.all([join(1), join(2), join(3), join()]);
  const heard = [];
  const bot = { code: '20000001', hear: (type, code, fields) => heard.push([type, code, ...fields]) };
  const match = relay.open([[{ code: '1' }, { code: '2' }], [{ code: '3' }, bot]]);

  assert.deepEqual(unpack(pack(ENEMY_HP, 1, [7, -3e9, 3e9])).fields, [7, -(2 ** 31), 2 ** 31 - 1]);

  ben.send(HANDSHAKE, 2);
  eve.send(HANDSHAKE, 3);
  ada.send(PLAYER_MOVE, 1, 9, 9); // before its handshake
  stranger.send(HANDSHAKE, 4); // nobody of this code is logged in
  stranger.send(PLAYER_MOVE, 1, 8, 8);
  ada.send(HANDSHAKE, 1);
  stranger.send(PLAYER_MOVE, 1, 7, 7);
  ada.cutOff();
  ada.send(SCORE, 1, 1000, 0);
  const first = ben.next();
  ada.send(PLAYER_MOVE, 1, 1.5, -2);
  assert.deepEqual(await first, { type: PLAYER_MOVE, code: 1, fields: [1.5, -2] });
  const [toBen, toEve] = [ben.next(), eve.next()];
  ada.send(PLAYER_HP, 1, 2);
  assert.deepEqual(await toBen, { type: PLAYER_HP, code: 1, fields: [2] });
  assert.deepEqual(await toEve, { type: PLAYER_HP, code: 1, fields: [2] });
  assert.deepEqual(heard, [[PLAYER_HP, 1, 2]]);

  // Nobody takes over an address during the match. A player who has left it may come back with another one.
  const plays = async (game) => {
    const heardMove = game.next();
    ben.send(PLAYER_MOVE, 2, 3, 3);
    assert.deepEqual(await heardMove, { type: PLAYER_MOVE, code: 2, fields: [3, 3] });
  };
  stranger.send(HANDSHAKE, 1);
  await plays(ada);
  match.leave('1');
  stranger.send(HANDSHAKE, 1);
  const handled = eve.next();
  ben.send(PLAYER_HP, 2, 1);
  await handled;
  relay.open([[{ code: '1' }, { code: '2' }], []]);
  await plays(stranger);
});

test('a game hears what it has missed, after quiet minutes and before the server notices the loss', { timeout: 20_000 }, async (context) => {
  context.mock.timers.enable({ apis: ['Date', 'setInterval'] });
  setClock(0);
  const http = createServer();
  const io = new SocketServer(http, recovery);
  context.after(() => io.close());
  supportRecovery(makeServer(context), io);
  await once(http.listen(0, '127.0.0.1'), 'listening');

  // Returns the names of the session, and the events that came before them.
  const connect = async (former = {}) => {
    const query = `EIO=4&transport=websocket&session=${former.sid ?? ''}`;
    const line = new WebSocket(`ws://127.0.0.1:${http.address().port}/socket.io/?${query}`);
    const missed = [];
    for await (const [packet] of on(line, 'message')) {
      const text = String(packet);
      if (text.startsWith('0')) line.send(`40${JSON.stringify(former)}`);
      if (text.startsWith('42')) missed.push(JSON.parse(text.slice(2))[0]);
      if (text.startsWith('40')) return { line, missed, ...JSON.parse(text.slice(2)) };
    }
  };
  const { line, sid, pid } = await connect();
  let offset;
  for (let time = 20 * SECOND; time <= 10 * MINUTE; time += 20 * SECOND) {
    context.mock.timers.tick(20 * SECOND);
    setClock(time);
    const [packet] = await once(line, 'message');
    [, offset] = JSON.parse(String(packet).slice(2));
  }
  io.to(sid).emit('goods');
  assert.deepEqual((await connect({ sid, pid, offset })).missed, ['goods']);
});

test('a damaged file is kept under another name, and a new one begins', (context) => {
  const server = makeServer(context);
  context.mock.method(console, 'error', () => {});
  const open = (text) => {
    writeFileSync(join(server.folder, 'clans.json'), text);
    const storage = new Storage(server.folder);
    const clans = storage.open('clans', () => ['fresh']);
    storage.save();
    return clans;
  };
  assert.deepEqual(open('["Vega"]'), ['Vega']);
  for (const damaged of ['["Vega', '', 'null', '{}']) {
    assert.deepEqual(open(damaged), ['fresh'], damaged);
    const kept = readdirSync(server.folder).filter((name) => name.startsWith('clans.json.damaged-'));
    assert(kept.some((name) => readFileSync(join(server.folder, name), 'utf8') === damaged), damaged);
  }
  assert.deepEqual(open(readFileSync(join(server.folder, 'clans.json'), 'utf8')), ['fresh']);
});

test("a clan's chat opens after the accounts of some members were lost", (context) => {
  const server = makeServer(context);
  const account = server.accounts.create();
  const [left, lost] = [account.code, '100002'].map((code) => ({ code, type: 0, score: 0 }));
  const cardRequests = [{ ...lost, id: 'cards', received: 0, donaters: [], startTime: 0 }];
  const clan = { id: 1, name: 'Vega', members: [left, lost], requests: [lost.code], invited: [], cardRequests };
  writeFileSync(join(server.folder, 'clans.json'), JSON.stringify([clan]));
  assert.deepEqual(clansOf(server)[0].members, [left]);
  assert.deepEqual(clansOf(server)[0].requests, []);
  assert.deepEqual(requestLines(server, account), []);
});

test('tokens that nobody uses push out none that a device logs in with', (context) => {
  const { accounts } = makeServer(context);
  const account = accounts.create();
  const isValid = (token) => accounts.withToken(account.code, token) === account;
  const inUse = [accounts.issueToken(account, { isInUse: true }), accounts.issueToken(account)];
  assert(inUse.every(isValid));
  const issue = (count) => Array.from({ length: count }, () => accounts.issueToken(account));
  const unused = issue(20);
  assert(inUse.every(isValid));
  assert.deepEqual(unused.filter(isValid), unused.slice(-6));
  assert(isValid(issue(1)[0]), 'also if eight have logged in');
  assert(!isValid(inUse[0]));
});

test('a profile keeps its last sound values', () => {
  const sound = {
    ...{ canReceiveNotify: 1, name: '[b]Ace', avatar: '', gold: 5, diamond: 2 ** 31 - 1, energy: 0, endlessValue: 12, vip: 3 },
    levelValue: 106405106405106405n,
    data: '{"currentLevel3Mode":[9,1,1],"selectedShip":2,"countdownVideoTime":1798300000000,"dateShareSocial":"","dateOpenDailyQuest":0}',
  };
  const absurd = {
    canReceiveNotify: ['x', null],
    name: [7, null, {}, 'x'.repeat(101), 'half a \ud83d'],
    avatar: [{}, 'x'.repeat(501)],
    gold: ['much', -1, 0.5, 2 ** 31, Infinity, 10n ** 17n],
    endlessValue: [[], 1e300],
    levelValue: [-1, 'x', 10n ** 18n, 1e21],
    data: [5, '{', 'null', '[]', '{"selectedShip":"x"}', '{"listRankPlane":[1e10]}', '{"listRankPlane":{}}', '{"漢":1}', '{"dateShareSocial":7}', '{"dateShareSocial":"\\ud83d"}', '[['.repeat(9000)],
    vip: [undefined],
  };
  const account = {};
  keepProgress(account, sound);
  assert.deepEqual(account.progress, sound);
  for (const [field, values] of Object.entries(absurd)) {
    for (const value of values) {
      keepProgress(account, { ...sound, gold: 6, [field]: value });
      assert.deepEqual(account.progress[field], field === 'gold' ? 5 : sound[field], `${field}: ${String(value).slice(0, 50)}`);
      keepProgress(account, sound);
    }
  }
});

test('a live match shows a ship that every game can read', () => {
  const data = '{"selectedShip":1125899906842624,"listRankPlane":7}'; // sound for a profile
  const account = { code: '1' };
  keepProgress(account, { data });
  assert.equal(account.progress.data, data);
  const [{ selectedShip, listRankPlane }] = roomInfo({ kind: 'duel', players: [{ account }] }).playerResults;
  assert.deepEqual([selectedShip, listRankPlane], [1, []]);
});

test("a player can't flood the files or somebody's mailbox, nor see what opens an account", (context) => {
  const server = makeServer(context);
  const [account, other] = [server.accounts.create(), server.accounts.create()];
  const report = { transactionID: '1', productID: 'gem_1', price: '0.99', currencyCode: 'USD', vipPoint: 1 };
  for (const transactionID of ['1', '1', 'x'.repeat(900_000), {}]) buying.buy_iap({ server, account }, { ...report, transactionID });
  assert.equal(account.purchases.length, 1);
  server.accounts.bindDevice(account, 'x'.repeat(900_000));
  assert.deepEqual(account.devices, []);
  for (const message of ['Hello', 'Hello', 'Hello again']) addMail(server, other, { message, from: account.code });
  assert.equal(other.mails.length, 2);
  other.appCenterId = 'G:1';
  assert(!JSON.stringify(playerRecord(server, other)).includes('G:1'));
});

test('a mailbox that is too long for one message arrives in parts', (context) => {
  const server = makeServer(context);
  const [account, sender] = [server.accounts.create(), server.accounts.create()];
  keepProgress(sender, { data: `{"starsNormal":[${'1,'.repeat(7000)}1]}` });
  for (let k = 0; k < 100; k += 1) addMail(server, account, { message: `${k}`, from: sender.code });
  const arrived = [];
  for (let requests = 0; account.mails.length; requests += 1) {
    const reply = mailing.tormek_mail({ server, account });
    assert(requests < 3 && Buffer.byteLength(JSON.stringify(reply)) < 2 ** 20);
    arrived.push(...reply.listMailbox.map(({ message }) => message));
  }
  assert.equal(new Set(arrived).size, 100);
});

test('each day of duels brings a reward of its own', (context) => {
  context.after(() => setClock(null));
  const account = {};
  for (const day of [1, 1, 2]) {
    setClock(day * DAY);
    matchKinds[0].onEnd({}, { account }, 0, 30);
  }
  const claim = () => duelling.pvp_session_rewarded_claim({ account }).status ?? 0;
  assert.deepEqual([claim(), claim()], [0, 1]);
  setClock(3 * DAY);
  assert.deepEqual([claim(), claim()], [0, 1]);
});

test('a request can name only what the server offers', (context) => {
  const server = makeServer(context);
  const [account, mate] = [server.accounts.create(), server.accounts.create()];
  const [clan] = clansOf(server);
  joinClan(server, clan, account, 2);
  joinClan(server, clan, mate);
  warOf(server, clan).day = 1;
  const session = { server, account, send() {} };
  for (const type of ['__proto__', 'constructor', 'length', '0', '1', [1], [[]], -1, 0.5, null]) {
    const replies = [
      chatting.clan_join_chat(session, { type }),
      leading.clan_mail_notify(session, { type, members: [mate.code] }),
      watching.live_score_join(session, { type }),
      matching.find_opponent(session, { type }) ?? { status: 1 },
      warring.clan_war_start_collection_level(session, { level: 1, airCraft: type }),
    ];
    assert(replies.every(({ status }) => status > 0), `${type}: ${JSON.stringify(replies).slice(0, 200)}`);
  }
  assert.equal(mate.mails, undefined);
});

test('a string without an end is refused at once', () => {
  const start = performance.now();
  assert.throws(() => parse(`["${'\\"'.repeat(100_000)}`), SyntaxError);
  assert(performance.now() - start < 5000);
});

test('an enemy counts once for a team, for whoever shot it down', (context) => {
  const server = makeServer(context);
  const [hit, death] = [(uid, damage) => [ENEMY_HP, [uid, 10, damage]], (uid) => [ENEMY_DIE, [uid, 30, 0, 3]]];
  const cases = [
    ['the hit comes after the report', [[0, 1, death(5)], [0, 1, hit(5, 10)], [100, 2, death(5)]], 33, 0],
    ['both shoot, and the last one counts', [[0, 1, hit(5, 10)], [100, 2, death(5)], [100, 2, hit(5, 10)], [200, 1, death(5)]], 0, 33],
    ['it escaped', [[0, 1, hit(5, 10)], [600, 1, death(5)], [600, 2, death(5)], [1200, 2, hit(5, 10)]], 0, 0],
    ["the partner's visible shots do no damage", [[0, 1, hit(5, 0)], [0, 1, death(5)]], 0, 0],
    ['absurd reports', [7, 8, 9].flatMap((uid) => [[0, 1, hit(uid, 10)], [0, 1, [ENEMY_DIE, [uid, 2 ** 31 - 1, 0, 2 ** 31 - 1]]]]), 2e9, 0],
    ['two enemies', [[0, 1, hit(5, 10)], [0, 1, death(5)], [0, 2, hit(6, 10)], [0, 2, death(6)]], 33, 33],
  ];
  for (const [name, reports, first, second] of cases) {
    const relay = new Relay(server);
    const scores = [];
    const member = (code) => ({ code, hear: (type, _, fields) => type === SCORE && scores.push(fields) });
    const match = relay.open([[member(3), member(4)], [member(1), member(2)]]);
    for (const [time, code, [type, fields]] of reports) {
      setClock(time);
      match.take(type, code, fields);
    }
    const points = [1, 2].map((code) => match.pointsOf(code)).map(({ score, scoreBonus }) => score + scoreBonus);
    assert.deepEqual(points, [first, second], name);
    assert.deepEqual(match.scores, [0, first + second], name);
    assert.deepEqual(scores.at(-1) ?? [0, 0], match.scores, name);
    relay.socket.close();
  }
});

test("in two against two the rivals go on faster once the player's partner is out, too", (context) => {
  const server = makeServer(context);
  const sent = [];
  server.send = (code, event) => sent.push(event);
  server.relay = new Relay(server);
  context.after(() => server.relay.socket.close());
  const player = server.accounts.create();
  const [partner, ...rivals] = [...seededPlayers.values()].slice(0, 3);
  const room = new PairRoom(server, 100);
  context.after(() => room.destroy());
  [player, partner, ...rivals].forEach((account, index) =>
    room.seat(room.teams[Math.floor(index / 2)], { account, isSeeded: index > 0, speed: 1 }),
  );
  room.ready(player);
  room.died(player);
  assert.ok(!sent.includes('pvp_time_remaining'));
  room.died(partner);
  assert.ok(sent.includes('pvp_time_remaining'));
});
