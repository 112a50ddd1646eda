// The rooms of two against two: who flies with whom, and against whom.
import { chooseBot } from './bots.js';
import { SECOND } from './clock.js';
import { PairRoom } from './pair_room.js';
import { levelOf } from './player.js';
import { ratingOf } from './ranks.js';
import { randomBelow } from './random.js';
import { seededPlayers } from './seeded_players.js';
import { snapshot } from './snapshot.js';

const rooms = new Map(); // by account; a room that is over is left in it for the rematch
const LONELY_SECONDS = 40; // a room of seeded players waits so long for somebody

// The room in which an account searches or flies.
export function roomOf(account) {
  const room = rooms.get(account);
  return room && !room.isOver && room.humans.some((player) => player.account === account) ? room : undefined;
}

// The last one, whatever has become of it.
export const lastRoomOf = (account) => rooms.get(account);

const distinctRooms = () => [...new Set(rooms.values())];

// The rooms that somebody can still join. Features hear through `onPairRoom(server, room)` when one opens or closes.
export const openRooms = () => distinctRooms().filter((room) => room.freeTeam(1));

// The rooms in which a match runs.
export const playedRooms = () => distinctRooms().filter((room) => !room.isOver && !room.freeTeam(1));

const announce = (server, room) => {
  for (const feature of server.features) feature.onPairRoom?.(server, room);
};

// Puts players into the room, in one team if they come together. Each is { account, spaceship, waves }.
function seat(server, room, players) {
  const team = room.freeTeam(players.length);
  for (const player of players) {
    rooms.set(player.account, room);
    room.seat(team, { speed: 1, isSeeded: seededPlayers.has(player.account.code), ...player });
  }
  if (!room.freeTeam(1)) announce(server, room);
}

// Looks for the others of a match: for a room with the same stake, or else for whoever comes into a new one.
export function search(server, players, bet) {
  for (const { account } of players) leave(server, account);
  const known = openRooms().find((room) => room.bet === bet && room.freeTeam(players.length));
  const room = known ?? new PairRoom(server, bet);
  seat(server, room, players);
  if (known) return room;
  announce(server, room);
  const isAlone = ![...server.sessions].some(({ account }) => account && rooms.get(account) !== room);
  const wait = room.humans.length ? (isAlone ? 3 + randomBelow(4) : 20) : LONELY_SECONDS;
  room.after(wait * SECOND, () => fill(server, room));
  return room;
}

// Seats these players, logged in or seeded, as one team, and searches for the other one. Those who are logged in need
// `waves`, { waveCacheIndex, waveCacheData }, so that both games play the same ones.
export function invite(server, codes, bet, waves) {
  const players = codes.map((code) => ({ account: server.accounts.withCode(code), spaceship: 1, waves }));
  return search(server, players, bet);
}

// Returns whether the room still had a seat for the player, who is { account, spaceship, waves }.
export function joinRoom(server, roomId, player) {
  const room = openRooms().find(({ id }) => id === roomId);
  if (!room || room === roomOf(player.account)) return false;
  leave(server, player.account);
  seat(server, room, [player]);
  return true;
}

// Ends a search, or a match that is being played.
export function leave(server, account) {
  const room = roomOf(account);
  rooms.delete(account);
  if (!room) return;
  if (!room.freeTeam(1)) return room.leave(account);
  room.unseat(account);
  if (!room.humans.length) close(server, room);
}

function close(server, room) {
  room.destroy();
  for (const { account } of room.players) if (rooms.get(account) === room) rooms.delete(account);
  announce(server, room);
}

// Seeded players take the seats that are left, a second apart.
function fill(server, room) {
  if (!room.freeTeam(1)) return;
  if (!room.humans.length) return close(server, room);
  const [{ account }] = room.humans;
  const team = room.freeTeam(1);
  const idle = [...seededPlayers.values()].filter((player) => rooms.get(player)?.isOver ?? true);
  const { bot, speed } = chooseBot(idle, 'pair', ratingOf(account, 'pair'));
  const isPartner = team.some(({ isSeeded }) => !isSeeded);
  seat(server, room, [{ account: bot, speed, spaceship: 1, data: isPartner ? craftLike(account, bot) : undefined }]);
  room.after(SECOND, () => fill(server, room));
}

// The saved game of somebody who has come as far in the campaign, and so flies craft like the player's.
function craftLike({ progress }, { code }) {
  const level = levelOf(progress);
  return snapshot(Math.min(1, Math.max(0, level - 1) / 104), Number(code)).data;
}
