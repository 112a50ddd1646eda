// Invitations to two against two: into a friend's team, and into a room that still has seats. The first work like those to
// a duel.
import { pilotOf } from '../checks.js';
import { invite, joinRoom, openRooms, roomOf, search } from '../pairs.js';
import { randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { ACCEPT, answer, ask, canPlay, idleSessions, invitationKinds, inviteAsFriend, visits } from './invitations.js';

const LEVEL = 21; // to be completed before the mode opens
const [FLAG_ON, FLAG_OFF] = [0, 1];
const [ROOM_NOT_EXIST, DENIED_SUCCESS] = [2, 3];

invitationKinds.coop_pvp_invite = {
  answer: 'coop_pvp_confirm',
  open: search,
  canPlay: (account, bet) => canPlay(account, LEVEL, bet),
  isBusy: ({ account }) => !!roomOf(account),
  endsForBoth: true,
};

const told = new Map(); // by room: the codes of those who have heard of it

export function onPairRoom(server, room) {
  const isOpen = openRooms().includes(room);
  if (isOpen && !told.has(room)) {
    const accounts = idleSessions(server).map(({ account }) => account);
    told.set(room, accounts.filter((account) => canPlay(account, LEVEL, room.bet)).map(({ code }) => code));
  }
  const { id: roomId, bet: gold, record } = room;
  const fields = { roomId, flag: isOpen ? FLAG_ON : FLAG_OFF, gold, players: record.players };
  for (const code of told.get(room) ?? []) server.send(code, 'coop_pvp_notify', fields);
  if (!isOpen) told.delete(room);
}

export const requests = {
  coop_pvp_invite: (session, request) => ask('coop_pvp_invite', session, request),
  coop_pvp_confirm: (session, request) => answer('coop_pvp_invite', session, request),

  coop_pvp_notify_confirm({ server, account }, request) {
    const { roomId, confirm } = request;
    if (confirm !== ACCEPT) return { status: DENIED_SUCCESS, confirm };
    const room = openRooms().find(({ id }) => id === roomId);
    const joins = room && canPlay(account, LEVEL, room.bet) && joinRoom(server, roomId, pilotOf(account, request));
    return joins ? { confirm } : { status: ROOM_NOT_EXIST, confirm };
  },
};

// Two seeded players wait for others.
function openRoom(server, { account }, bet) {
  const idle = [...seededPlayers.values()].filter((player) => player.online && !roomOf(player));
  if (!canPlay(account, LEVEL, bet) || idle.length < 2) return false;
  const first = randomBelow(idle.length - 1);
  invite(
    server,
    idle.slice(first, first + 2).map(({ code }) => code),
    bet,
  );
  return true;
}

visits.push(openRoom, (server, session, bet) => inviteAsFriend(server, session, 'coop_pvp_invite', bet));
