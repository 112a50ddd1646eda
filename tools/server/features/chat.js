// The chat rooms. They live in memory: one of the world, one for each country and each clan, with their last lines. Seeded
// players keep the talk going while somebody is there.
import { isCount, isText } from '../checks.js';
import { MINUTE, SECOND, now } from '../clock.js';
import { countryOf } from '../player.js';
import { pick, randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { keepMatesAsking, requestLines } from './card_requests.js';

const CLAN = 0;
const WORLD = 1;
const LOCAL = 3;
const LINES_KEPT = 50;
const LONGEST_LINE = 1000; // the game stops at 200, but a masked word may be longer than what it masks

// By type: what tells the rooms apart, for the player who enters one and for those who speak there. Without it there is
// no room for the player.
const KINDS = {
  [CLAN]: ({ playerClan }) => playerClan?.id,
  [WORLD]: () => 'world',
  [LOCAL]: countryOf,
};

// What seeded players say, by their country. A text like "/Emo1_3" is a face, which the game draws in all rooms but the
// clan's.
const SAYINGS = {
  US: [
    'Good evening, pilots!',
    'Anyone up for two against two?',
    'Level 12 at last.',
    '/Emo1_2',
    'Which wing do you fly with? I can’t decide between Valour and Mercy.',
    'Tip: stay low when the mites come from both sides.',
    'The boss of the third world got me again.',
    '/Emo1_6',
    'Thanks for the cards, everybody!',
    'Just evolved my ship. It glows!',
    '/Emo1_8',
    'Is the wheel kind to you today?',
    'My little sister beat my endless record, and she will never let me forget it.',
    'One more level, then bed. I said that three levels ago.',
  ],
  VN: ['Chào cả nhà!', 'Có ai chơi hai đấu hai không?'],
  CN: ['大家好！', '这个头目好难，有什么诀窍吗？'],
  JP: ['おはようございます！', 'ついにランクSになりました。', '/Emo1_1'],
  KR: ['안녕하세요, 파일럿 여러분!', '오늘도 좋은 비행 하세요.'],
  TH: ['สวัสดีทุกคน'],
  ID: ['Halo semuanya!', 'Siapa mau main bareng malam ini?'],
  IN: ['सबको नमस्ते!', 'Best of luck for the tournament, friends.'],
  RU: ['Всем привет!', 'Наконец-то прошла пятый мир.'],
  UA: ['Доброго вечора, пілоти!'],
  DE: ['Hallo zusammen! Wer fliegt heute Abend mit?', '/Emo1_4'],
  FR: ['Bonjour à tous !', 'Quelqu’un a battu le boss du monde 4 ?'],
  ES: ['¡Hola a todos!'],
  BR: ['Bom dia, pilotos!', '/Emo1_3'],
  GR: ['Γεια σας, πιλότοι!'],
  IL: ['שלום לכולם!'],
  EG: ['مرحبا أيها الطيارون! هل أنتم مستعدون للبطولة الليلة؟'],
  AQ: ['Greetings from the ice! [b]Brr.[/b]'],
};
const ANSWERS = [
  'Hi there!',
  'Well said!',
  '/Emo1_1',
  'I was about to write the same.',
  'Good luck out there!',
  'Ha, true.',
  '/Emo1_8',
  'See you in the arena!',
  'Same here, pilot.',
  'Tell us more!',
];

const rooms = new Map();
let lastId = 0;

const speakersIn = (room) => [...seededPlayers.values()].filter((player) => player.online && room.hears(player));
const suits = (room, text) => room.type !== CLAN || !text.startsWith('/Emo1_');

function addLine(room, player, content, time = now()) {
  const { code, facebookId = '', progress } = player;
  const line = { id: String(++lastId), type: room.type, code, name: progress?.name ?? '', facebookId, content, time };
  room.lines = [...room.lines, line].slice(-LINES_KEPT);
  return line;
}

export function say(room, player, content) {
  const line = addLine(room, player, content);
  for (const session of room.sessions) session.send('clan_chat', { chat: line });
}

// A seeded player says something that fits their country; the sayings take turns.
function chat(room, time) {
  const speakers = speakersIn(room);
  const sayings = Object.entries(SAYINGS).flatMap(([country, texts]) => texts.map((text) => ({ country, text })));
  const fitting = sayings.filter(
    ({ country, text }) => suits(room, text) && speakers.some((player) => countryOf(player) === country),
  );
  if (!fitting.length) return;
  const { country, text } = fitting[(room.said++ * 17) % fitting.length];
  if (room.lines.at(-1)?.content === text) return; // in a small clan
  const speaker = pick(speakers.filter((player) => countryOf(player) === country));
  if (time) addLine(room, speaker, text, time);
  else say(room, speaker, text);
}

function keepTalking(server, room) {
  if (room.talks || !room.sessions.size) return;
  room.talks = true;
  server.after((20 + randomBelow(40)) * SECOND, () => {
    room.talks = false;
    if (room.sessions.size) chat(room);
    keepTalking(server, room);
  });
}

// The room that the player means; none if there is no such room for them.
function roomFor(player, type) {
  const mark = isCount(type) && KINDS[type]?.(player);
  if (!mark) return undefined;
  const name = `${type} ${mark}`;
  if (!rooms.has(name)) {
    const hears = (other) => KINDS[type](other) === mark;
    const room = { type, hears, lines: [], sessions: new Set(), said: 0, talks: false };
    rooms.set(name, room);
    for (let minutes = 9; minutes > 0; minutes -= 1) chat(room, now() - minutes * MINUTE);
  }
  return rooms.get(name);
}

// Whether the player is looking at the clan's room, and a message to everybody who is.
export const isInClanRoom = (player) =>
  [...(roomFor(player, CLAN)?.sessions ?? [])].some(({ account }) => account === player);
export function tellClanRoom(member, event, fields) {
  for (const session of roomFor(member, CLAN)?.sessions ?? []) session.send(event, fields);
}

function leaveAll(session) {
  for (const room of rooms.values()) room.sessions.delete(session);
}
export const onLogin = leaveAll;
export const onDisconnect = leaveAll;

export const requests = {
  clan_join_chat(session, { type }) {
    const room = roomFor(session.account, type);
    if (!room) return { status: ERROR, type };
    if (type === CLAN) keepMatesAsking(session.server, session.account); // first, or the game would hear of them twice
    room.sessions.add(session);
    keepTalking(session.server, room);
    if (type !== CLAN) return { type, histories: room.lines };
    const lines = [...room.lines, ...requestLines(session.server, session.account)];
    return { type, histories: lines.sort((one, other) => one.time - other.time) };
  },

  clan_leave_chat(session, { type }) {
    for (const room of rooms.values()) if (room.type === type) room.sessions.delete(session);
    return { type };
  },

  // The line goes to everybody in the room, the speaker included, and somebody friendly answers it.
  clan_chat(session, { type, content }) {
    const room = roomFor(session.account, type);
    if (!room?.sessions.has(session) || !isText(content, LONGEST_LINE) || !content.trim()) return;
    say(room, session.account, content);
    const friends = speakersIn(room).filter((player) => player.friendly);
    if (!friends.length) return;
    const answers = ANSWERS.filter((text) => suits(room, text));
    session.server.after((2 + randomBelow(4)) * SECOND, () => say(room, pick(friends), pick(answers)));
  },
};
