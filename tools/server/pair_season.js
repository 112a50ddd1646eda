// What matches of two against two leave with their players: the rating, the season with its chests, and the pace by which
// their next rivals are chosen.
import { usualPace, withPace } from './bots.js';
import { CHESTS, chestOf, ratingOf } from './ranks.js';
import { changeOf } from './match_room.js';
import { seasonLeft, seasonNow } from './seasons.js';

const [GOLD, GEM, WING_CARDS] = [1, 2, 28]; // keys of rewards
const SEASON_POINTS = { 1: 20, 0: 0, [-1]: -5 }; // by the result

// By chest, from the best one.
const REWARDS = {
  DIAMOND: { gold: 20000, gem: 200, wing: 40 },
  PLATINUM: { gold: 10000, gem: 100, wing: 20 },
  GOLD: { gold: 5000, gem: 50, wing: 10 },
  SILVER: { gold: 2000, gem: 20, wing: 4 },
  BRONZE: { gold: 500, gem: 5, wing: 1 },
};

// What the last season has earned waits in `chests` until it is claimed.
export function renewSeason(account) {
  const { pairs } = account;
  if (!pairs || pairs.season === seasonNow()) return;
  const { score, win, lose } = account.season;
  if (win + lose > 0) pairs.chests = [...(pairs.chests ?? []), chestOf(score)];
  account.season = { score: 0, win: 0, lose: 0 }; // without a record the game would keep the old one
  pairs.season = seasonNow();
}

export function seasonInfo(account) {
  renewSeason(account);
  const chestName = chestOf(account.season?.score ?? 0);
  const { gold, gem, wing } = REWARDS[chestName];
  return {
    state: 1,
    endTimeRemain: seasonLeft(),
    chestName,
    gold,
    gem,
    wingGeneral: wing,
    rewards: CHESTS.map(([name, scoreReward]) => ({
      name,
      scoreReward,
      scoreWin: SEASON_POINTS[1],
      scoreLose: SEASON_POINTS[-1],
      ...REWARDS[name],
    })),
  };
}

// The rewards that wait for the player, as lines of key and amount.
export function rewardsOf(account) {
  renewSeason(account);
  const chests = (account.pairs?.chests ?? []).map((name) => REWARDS[name]);
  if (!chests.length) return [];
  const sum = (part) => chests.reduce((total, chest) => total + chest[part], 0);
  return [
    { itemIndex: GOLD, volume: sum('gold') },
    { itemIndex: GEM, volume: sum('gem') },
    { itemIndex: WING_CARDS, volume: sum('wing') },
  ];
}

// Whether there was something to claim.
export function claimRewards(account) {
  const claims = rewardsOf(account).length > 0;
  if (claims) account.pairs.chests = [];
  return claims;
}

// Records a result, 1, 0 or -1, with the team's points a second, unless the player has left. Returns the change of the
// season's score.
export function countMatch(account, result, pace) {
  renewSeason(account);
  const rating = ratingOf(account, 'pair');
  account.ratings = { ...account.ratings, pair: rating + changeOf(rating, result) };
  const { score, win, lose } = account.season ?? { score: 0, win: 0, lose: 0 };
  const change = Math.max(SEASON_POINTS[result], -score);
  account.season = { score: score + change, win: win + (result > 0), lose: lose + (result < 0) };
  const paces = account.pairs?.paces;
  account.pairs = { ...account.pairs, paces: pace === undefined ? paces : withPace(paces, pace), season: seasonNow() };
  return change;
}

// A low par of two pilots, in points a second, so that newcomers can win. Good ones make 36.
const PAR = 25;

// What rivals are measured by.
export const paceOf = ({ pairs }) => usualPace(pairs?.paces, PAR);
