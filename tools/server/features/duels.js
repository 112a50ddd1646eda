// Matches of one against one for gold and medals: the rivals, the seasons, and what a match leaves with the account.
import { readFileSync, statSync } from 'node:fs';

import { chooseBot, drawRun, usualPace, withPace } from '../bots.js';
import { stakeOf } from '../checks.js';
import { SECOND } from '../clock.js';
import { PLAY_SECONDS } from '../match_room.js';
import { rankOf } from '../ranks.js';
import { seasonLeft, seasonNow } from '../seasons.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { countDeed } from './clan_tournament.js';
import { matchKinds } from './matches.js';
import { DUEL_HUB, HOME } from './scenes.js';

const DUEL = 0;
const NOT_ENOUGH_MONEY = 4;

// By medal rank: three stakes, and the par, the points a second of a good pilot in the craft that suits the rank.
// `tools/duels machine` measures the pars.
const RANKS = {
  BRONZE: { bets: [100, 300, 500], par: 31 },
  SILVER: { bets: [200, 500, 1000], par: 30 },
  GOLD: { bets: [300, 1000, 2000], par: 31 },
  PLATINUM: { bets: [500, 1500, 3000], par: 33 },
  DIAMOND: { bets: [1000, 2500, 5000], par: 32 },
  MASTER: { bets: [2000, 5000, 10000], par: 37 },
  CHALLENGER: { bets: [3000, 8000, 15000], par: 29 },
  LEGEND: { bets: [5000, 10000, 20000], par: 37 },
};
export const BETS = Object.values(RANKS).flatMap(({ bets }) => bets);

matchKinds[DUEL] = {
  rating: 'duel',

  refuse({ account }, request) {
    const bet = stakeOf(request);
    const isRich = bet <= (account.progress?.gold ?? 0);
    return isRich ? undefined : { status: NOT_ENOUGH_MONEY, message: 'Not enough gold', bet };
  },

  rivalOf(account) {
    const { elo, code } = rankOf(account.ratings?.duel);
    const { bot, speed } = chooseBot([...seededPlayers.values()], 'duel', elo);
    return { account: bot, run: drawRun(speed * usualPace(account.duel?.paces, RANKS[code].par), PLAY_SECONDS) };
  },

  onEnd(server, { account, run }, result, pace) {
    if (result) account[result > 0 ? 'win' : 'lose'] = (account[result > 0 ? 'win' : 'lose'] ?? 0) + 1;
    if (result > 0 && !seededPlayers.has(account.code)) countDeed(server, account, 'wins');
    if (run) return;
    renewSeason(account);
    account.duel = { ...account.duel, paces: withPace(account.duel?.paces, pace), season: seasonNow() };
  },
};

// ---- seasons

// What the last season has earned waits in `rewards` until it is claimed.
function renewSeason(account) {
  const { duel } = account;
  if (!(duel?.season < seasonNow())) return; // it still runs, or there was none
  const place = 1 + Object.keys(RANKS).indexOf(rankOf(account.ratings?.duel).code);
  duel.rewards = [...(duel.rewards ?? []), { gold: 500 * place, gem: 5 * place, card: 2 * place }];
  delete duel.season;
}

// The first one that waits. Each is offered and claimed by itself.
function rewardOf(account) {
  renewSeason(account);
  return account.duel?.rewards?.[0];
}

const ANNOUNCED_IN = [HOME, DUEL_HUB];

export const requests = {
  can_play_pvp: () => ({ timeEndSession: seasonLeft() }),

  pvp_session_rewarded_claim({ account }) {
    if (!rewardOf(account)) return { status: ERROR };
    account.duel.rewards.shift();
    return {};
  },
};

export function onScene(session) {
  const reward = ANNOUNCED_IN.includes(session.scene) && rewardOf(session.account);
  if (reward) session.send('pvp_session_rewarded_info', reward);
}

// The wave caches, for games that download them. The version is higher than that of any game.
const CACHES = new URL('../../../content/levels/matches.json', import.meta.url);
export const pages = {
  '/files/pvpversion': () => String(Math.floor(statSync(CACHES).mtimeMs / SECOND)),
  '/files/pvpdata': () => readFileSync(CACHES, 'utf8'),
};
