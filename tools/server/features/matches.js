// The search for an opponent and the fight of two, for every kind of match that two players fly. The kinds describe
// themselves in `matchKinds`; the match itself is a MatchRoom.
import { isCount, pilotOf, stakeOf } from '../checks.js';
import { SECOND } from '../clock.js';
import { MatchRoom } from '../match_room.js';
import { randomBelow } from '../random.js';

const [WAITING, TIMEOUT] = [2, 3];
const SEARCH_SECONDS = 30;

// By the `type` of the messages:
// rating                                         which of the ratings counts
// refuse(session, request)                       the answer to a player who may not search, if any
// rivalOf(account)                               a seeded player and their run, for somebody who meets nobody else
// onStart({ account })                           hears of each player whose match begins
// onEnd(server, { account, run }, result, pace)  hears of each player's result, and may return further fields of it
export const matchKinds = {};

const searches = new Map(); // by account: { player, type, stop }
const rooms = new Map(); // by account; a room that is over is left in it until the next one

export const roomOf = ({ account }) => {
  const room = rooms.get(account);
  return room && !room.isOver && !room.playerOf(account).left ? room : undefined;
};

// What others can watch, see live_scores.js.
export const liveRooms = (type) =>
  [...new Set(rooms.values())].filter((room) => room.type === type && room.state === 'playing');

export const isSearching = ({ account }) => searches.has(account);

function stopSearch(account) {
  searches.get(account)?.stop();
  searches.delete(account);
}

// Begins a match between two players, each { account, bet, spaceship, waves }; a seeded one has a `run`.
export function openMatch(server, type, players) {
  const { rating, onStart, onEnd } = matchKinds[type];
  const room = new MatchRoom(server, { players, kind: rating, type, onStart, onEnd: (...end) => onEnd(server, ...end) });
  for (const { account } of players) {
    stopSearch(account);
    rooms.set(account, room);
  }
}

// Features hear through `onSearch(server, { player, type, isOver })` when a search begins and when it is over.
const tellFeatures = (server, search) => server.features.forEach((feature) => feature.onSearch?.(server, search));

function search(session, request) {
  const { server, account } = session;
  const { type } = request;
  const bet = stakeOf(request);
  stopSearch(account);
  const player = { ...pilotOf(account, request), bet };
  const rival = [...searches.values()].find((other) => other.type === type && other.player.bet === bet);
  if (rival) return void openMatch(server, type, [rival.player, player]);
  const isAlone = ![...server.sessions].some((other) => other.account && other.account !== account);
  const botComes = isAlone ? 3 + randomBelow(4) : 20;
  const timers = [
    server.after(botComes * SECOND, () =>
      openMatch(server, type, [player, { bet, ...matchKinds[type].rivalOf(account) }]),
    ),
    server.after(SEARCH_SECONDS * SECOND, () => {
      stopSearch(account);
      server.send(account.code, 'find_opponent', { status: TIMEOUT, bet, type });
    }),
  ];
  const begun = { player, type };
  begun.stop = () => {
    timers.forEach((cancel) => cancel());
    begun.isOver = true;
    tellFeatures(server, begun);
  };
  searches.set(account, begun);
  tellFeatures(server, begun);
  return { status: WAITING, timeout: SEARCH_SECONDS, bet, type };
}

export const requests = {
  find_opponent(session, request) {
    const kind = isCount(request.type) && matchKinds[request.type];
    return kind ? (kind.refuse(session, request) ?? search(session, request)) : undefined;
  },

  cancel_find_opponent({ account }, { type }) {
    stopSearch(account);
    return { type };
  },

  player_ready(session) {
    roomOf(session)?.ready(session.account);
    return {};
  },
  score: (session, request) => void roomOf(session)?.score(session.account, request),
  player_died: (session) => void roomOf(session)?.died(session.account),
  player_out: (session) => void roomOf(session)?.leave(session.account),
};

export function onDisconnect(session) {
  const { server, account } = session;
  if (!account || server.isOnline(account)) return;
  stopSearch(account);
  roomOf(session)?.leave(account);
}
