// Matches of one against one for gold and medals: the search, the seasons, and what a match leaves with the account. The
// match itself is a MatchRoom.
import { readFileSync, statSync } from 'node:fs';

import { chooseBot, drawRun } from '../bots.js';
import { DAY, SECOND, now, secondsUntil } from '../clock.js';
import { MatchRoom, PLAY_SECONDS } from '../match_room.js';
import { randomBelow } from '../random.js';
import { rankOf } from '../ranks.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { countDeed } from './clan_tournament.js';

const DUEL = 0;
const [WAITING, TIMEOUT, NOT_ENOUGH_MONEY] = [2, 3, 4];
const SEARCH_SECONDS = 30;
const MATCHES_KEPT = 5;

// By medal rank: three stakes, and the par, the points a second of a good pilot in the craft that suits the rank. Rivals
// take a player's own pace as at least 70 % of it. `tools/duels machine` measures the pars.
const RANKS = {
  BRONZE: { bets: [100, 300, 500], par: 31 },
  SILVER: { bets: [200, 500, 1000], par: 30 },
  GOLD: { bets: [300, 1000, 2000], par: 31 },
  PLATINUM: { bets: [500, 1500, 3000], par: 33 },
  DIAMOND: { bets: [1000, 2500, 5000], par: 32 },
  MASTER: { bets: [2000, 5000, 10000], par: 37 },
  CHALLENGER: { bets: [3000, 8000, 15000], par: 29 },
  LEGEND: { bets: [5000, 10000, 20000], par: 27 },
};
const SHARE_OF_PAR = 0.7;
export const BETS = Object.values(RANKS).flatMap(({ bets }) => bets);

const searches = new Map(); // by account: { player, type, stop }
const rooms = new Map(); // by account; a room that is over is left in it until the next one

const roomOf = ({ account }) => {
  const room = rooms.get(account);
  return room && room.state !== 'over' && !room.playerOf(account).left ? room : undefined;
};

// ---- the search

function stopSearch(account) {
  searches.get(account)?.stop();
  searches.delete(account);
}

function open(server, players) {
  const onEnd = ({ account, run }, result, pace) => {
    if (result) account[result > 0 ? 'win' : 'lose'] = (account[result > 0 ? 'win' : 'lose'] ?? 0) + 1;
    if (result > 0 && !seededPlayers.has(account.code)) countDeed(server, account, 'wins');
    if (run) return;
    const paces = [...(account.duel?.paces ?? []), Math.round(pace * 10) / 10].slice(-MATCHES_KEPT);
    account.duel = { ...account.duel, paces, season: seasonNow() };
  };
  const room = new MatchRoom(server, { players, kind: 'duel', type: DUEL, onEnd });
  for (const { account } of players) {
    stopSearch(account);
    rooms.set(account, room);
  }
}

const median = (numbers) => [...numbers].sort((one, other) => one - other)[Math.floor(numbers.length / 2)] ?? 0;

function meetBot(server, player) {
  const { account, bet } = player;
  const { elo, code } = rankOf(account.ratings?.duel);
  const { bot, speed } = chooseBot([...seededPlayers.values()], 'duel', elo);
  const pace = speed * Math.max(median(account.duel?.paces ?? []), SHARE_OF_PAR * RANKS[code].par);
  open(server, [player, { account: bot, bet, run: drawRun(pace, PLAY_SECONDS) }]);
}

function search(session, { goldBet, spaceship, waveCacheIndex, waveCacheData }) {
  const { server, account } = session;
  const bet = Math.max(0, Number(goldBet) || 0);
  if (bet > (account.progress?.gold ?? 0)) return { status: NOT_ENOUGH_MONEY, message: 'Not enough gold', bet };
  stopSearch(account);
  const player = { account, bet, spaceship, waves: { waveCacheIndex, waveCacheData } };
  const rival = [...searches.values()].find((other) => other.player.bet === bet);
  if (rival) return void open(server, [rival.player, player]);
  const isAlone = ![...server.sessions].some((other) => other.account && other.account !== account);
  const botComes = isAlone ? 3 + randomBelow(4) : 20;
  const timers = [
    server.after(botComes * SECOND, () => meetBot(server, player)),
    server.after(SEARCH_SECONDS * SECOND, () => {
      stopSearch(account);
      server.send(account.code, 'find_opponent', { status: TIMEOUT, bet });
    }),
  ];
  searches.set(account, { player, stop: () => timers.forEach((cancel) => cancel()) });
  return { status: WAITING, timeout: SEARCH_SECONDS, bet };
}

// ---- seasons, which last a day

const seasonNow = () => Math.floor(now() / DAY);
export const seasonLeft = () => secondsUntil((seasonNow() + 1) * DAY);

// What the player's last season has earned, until it is claimed.
function rewardOf(account) {
  const { duel } = account;
  if (!duel || duel.season === undefined || duel.season >= seasonNow()) return undefined;
  const place = 1 + Object.keys(RANKS).indexOf(rankOf(account.ratings?.duel).code);
  return { gold: 500 * place, gem: 5 * place, card: 2 * place };
}

const ANNOUNCED_IN = [0, 3]; // the home screen and the hub of matches

export const requests = {
  can_play_pvp: () => ({ timeEndSession: seasonLeft() }),

  find_opponent: (session, request) => (request.type === DUEL ? search(session, request) : { status: ERROR, bet: 0 }),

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

  scene_loaded(session, { sceneIndex }) {
    const reward = ANNOUNCED_IN.includes(sceneIndex) && rewardOf(session.account);
    if (reward) session.send('pvp_session_rewarded_info', reward);
  },

  pvp_session_rewarded_claim({ account }) {
    if (!rewardOf(account)) return { status: ERROR };
    account.duel = { ...account.duel, season: undefined };
    return {};
  },
};

// The wave caches, for games that download them. The version is higher than that of any game.
const CACHES = new URL('../../../content/levels/matches.json', import.meta.url);
export const pages = {
  '/files/pvpversion': () => String(Math.floor(statSync(CACHES).mtimeMs / SECOND)),
  '/files/pvpdata': () => readFileSync(CACHES, 'utf8'),
};

export function onDisconnect(session) {
  const { server, account } = session;
  if (!account || server.isOnline(account)) return;
  stopSearch(account);
  roomOf(session)?.leave(account);
}
