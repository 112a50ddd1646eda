// The leagues of the clan war. Every 50 trophies lead to the next tier, and after three tiers to the next league.
const LEAGUES = ['BRONZE', 'SILVER', 'GOLD', 'LEGEND'];
const TIERS = ['I', 'II', 'III'];
const TROPHIES_OF_TIER = 50;

// Gold, gems and chests of a season, by tier. The game's screens announce the same.
const SEASON_REWARDS = [
  [17500, 50, 1],
  [19000, 55, 2],
  [20000, 60, 3],
  [23000, 70, 4],
  [25000, 75, 5],
  [27000, 80, 6],
  [30500, 95, 5],
  [33500, 100, 6],
  [36000, 110, 7],
  [38000, 120, 8],
  [41500, 130, 9],
  [45000, 140, 10],
];

// From 0 to 11.
export const tierOf = ({ trophy = 0 }) => Math.min(Math.floor(trophy / TROPHIES_OF_TIER), SEASON_REWARDS.length - 1);

export function leagueOf(clan) {
  const tier = tierOf(clan);
  return { code: LEAGUES[Math.floor(tier / TIERS.length)], name: TIERS[tier % TIERS.length], trophy: clan.trophy ?? 0 };
}

export function seasonReward(clan) {
  const tier = tierOf(clan);
  const [gold, gem, chests] = SEASON_REWARDS[tier];
  const isGolden = tier < 2 * TIERS.length;
  return { gold, gem, goldChest: isGolden ? chests : 0, diamondChest: isGolden ? 0 : chests };
}
