// The clans and their members, kept in clans.json. A player's own record has a copy of the membership, `playerClan`,
// because that is what `playerRecord` sends; it is written anew at the start and after each change.
import { now } from './clock.js';
import { fitting, parse } from './json.js';
import { leagueOf } from './leagues.js';
import { playerRecord } from './player.js';
import { ACCEPTED, MASTER, MEMBER, SEEDED_CLANS, VICE_MASTER, seededPlayers } from './seeded_players.js';

export { MASTER, MEMBER, VICE_MASTER };

export const OPEN = 0;
export const CLOSED = 1;
const SIZE = 50;
const EMBLEMS = 16;

// How some of the seeded clans differ from an open one that takes everybody.
const RULES = {
  'Les Comètes': { type: CLOSED },
  'Ronin Wing': { requiredLevel: 20 },
  'Sao Đêm': { type: CLOSED },
  'Зоряний шлях': { requiredLevel: 10 },
  '[Red] Dwarfs': { isFull: true },
  银河舰队: { requiredLevel: 100 },
  'Lobos del Sur': { type: CLOSED },
  'The Last Light': { type: CLOSED, requiredLevel: 30 },
};

const newClan = (fields) => ({
  type: OPEN,
  requiredLevel: 0,
  size: SIZE,
  createDate: now(),
  members: [], // { code, type, score }
  requests: [], // the codes of players who want to join
  invited: [],
  ...fields,
});

function seededClan({ id, name, country }) {
  const { isFull, ...rules } = RULES[name] ?? {};
  const members = [...seededPlayers.values()]
    .filter(({ playerClan }) => playerClan?.id === id)
    .map(({ code, playerClan: { type, score } }) => ({ code, type, score }));
  const size = isFull ? members.length : SIZE;
  const trophy = (97 * id) % 600;
  return newClan({ id, name, country, avatar: (5 * id) % EMBLEMS, size, members, trophy, ...rules });
}

const opened = new WeakMap();

// All clans of this server.
export function clansOf(server) {
  if (!opened.has(server)) {
    const clans = server.storage.open('clans', () => SEEDED_CLANS.map(seededClan));
    opened.set(server, clans);
    for (const player of server.accounts.players) delete player.playerClan;
    const isKnown = (code) => !!server.accounts.withCode(code); // a damaged file of accounts has been replaced
    for (const clan of clans) {
      clan.members = clan.members.filter(({ code }) => isKnown(code));
      clan.requests = clan.requests.filter(isKnown);
      clan.cardRequests = clan.cardRequests?.filter(({ code }) => isKnown(code));
      publish(server, clan);
    }
  }
  return opened.get(server);
}

// Brings the members' own records up to date.
export function publish(server, clan) {
  const { id, name, country } = clan;
  for (const { code, type, score } of clan.members) {
    const scoreTournament = clan.tournament?.glory[code] ?? 0;
    const membership = { id, name, country, status: ACCEPTED, type, score, scoreTournament };
    server.accounts.withCode(code).playerClan = membership;
  }
}

export const clanWithId = (server, id) => clansOf(server).find((clan) => clan.id === id);
export const clanOf = (server, player) => clanWithId(server, player.playerClan?.id);
// The accounts of the real players among the members who are online.
export const playersOnline = (server, clan) =>
  clan.members
    .map(({ code }) => server.accounts.withCode(code))
    .filter((player) => !seededPlayers.has(player.code) && server.isOnline(player));

export const isFull = (clan) => clan.members.length >= clan.size;
export const leads = (player) => player.playerClan?.type >= VICE_MASTER;
const roleIn = (clan, code) => clan.members.find((member) => member.code === code);

export function foundClan(server, fields) {
  const clans = clansOf(server);
  // Never that of a clan that has ended, since its chat, its war and invitations to it may remain.
  const id = Math.max(now(), ...clans.map((clan) => clan.id + 1));
  const clan = newClan({ id, ...fields });
  clans.push(clan);
  return clan;
}

export function join(server, clan, player, type = MEMBER) {
  clan.members.push({ code: player.code, type, score: 0 });
  for (const other of clansOf(server)) {
    other.requests = other.requests.filter((code) => code !== player.code);
    other.invited = other.invited.filter((code) => code !== player.code);
  }
  publish(server, clan);
}

// A clan that loses its last member ends.
export function leave(server, clan, player) {
  clan.members = clan.members.filter(({ code }) => code !== player.code);
  delete player.playerClan;
  if (clan.members.length) return;
  clansOf(server).splice(clansOf(server).indexOf(clan), 1);
  clan.requests = clan.invited = []; // nobody can be let in any more
}

export function setRole(server, clan, code, type) {
  roleIn(clan, code).type = type;
  publish(server, clan);
}

export function addScore(server, player, points) {
  const clan = clanOf(server, player);
  roleIn(clan, player.code).score += points;
  publish(server, clan);
}

// ---- the game's records

const scoreOf = (clan) => clan.members.reduce((sum, { score }) => sum + score, 0);

// Without the members.
export function clanRecord(server, clan) {
  const { id, name, avatar, size, type, requiredLevel, createDate, members, requests } = clan;
  return {
    ...{ id, name, avatar, size, type, requiredLevel, createDate },
    score: scoreOf(clan),
    scoreTournament: members.reduce((sum, { code }) => sum + (clan.tournament?.glory[code] ?? 0), 0),
    totalMember: members.length,
    totalJoinRequest: requests.length,
    rank: 1 + clansOf(server).filter((other) => scoreOf(other) > scoreOf(clan)).length,
    clanWarLevelInfo: leagueOf(clan),
  };
}

// Everybody for whom a message has room, the leaders and then the best first.
export function roster(server, clan) {
  const members = [...clan.members].sort((one, other) => other.type - one.type || other.score - one.score);
  return fitting(members.map(({ code }) => playerRecord(server, server.accounts.withCode(code))));
}

// With the members in their three groups.
export function fullRecord(server, clan) {
  const all = roster(server, clan);
  const withRole = (type) => all.filter(({ playerClan }) => playerClan.type === type);
  const groups = { master: withRole(MASTER)[0], viceMaster: withRole(VICE_MASTER), members: withRole(MEMBER) };
  return { ...clanRecord(server, clan), ...groups };
}

// With what the last war has brought, until the player claims it.
export function myClan(server, player) {
  const clan = clanOf(server, player);
  return clan ? { info: fullRecord(server, clan), ...player.weekResult } : {};
}

// ---- news

const connectedAccounts = (server) => new Set([...server.sessions].map(({ account }) => account).filter(Boolean));

// Tells the members who are there, except for the one whose request it was, that their clan has changed.
export function announce(server, clan, actor) {
  for (const account of connectedAccounts(server)) {
    if (account === actor || account.playerClan?.id !== clan.id) continue;
    server.send(account.code, 'my_clan', myClan(server, account));
  }
}

// Tells a player of their own new role. The game takes it, and the medals, from the player's record.
export function tellOfRole(server, player, isActor = false) {
  server.send(player.code, 'update_player', { player: playerRecord(server, player) });
  if (!isActor) server.send(player.code, 'my_clan', myClan(server, player));
}

// ---- what the game has reported of a player

export const savedGame = ({ progress }) => parse(progress?.data || '{}');
// The highest open levels in Normal, Hard and Hell.
export const openLevels = (player) => savedGame(player).currentLevel3Mode ?? [1, 1, 1];
