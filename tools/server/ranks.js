// The ranks of players in matches. A rating starts at 1000 and never falls below that. Ten points are a medal, and ten
// more after a full row of medals lead to the next symbol: III, II, I, and then III of the next rank.
const RANKS = ['BRONZE', 'SILVER', 'GOLD', 'PLATINUM', 'DIAMOND', 'MASTER', 'CHALLENGER', 'LEGEND'];
const SYMBOLS = ['III', 'II', 'I'];
const POINTS_OF_MEDAL = 10;
export const FIRST_RATING = 1000;
export const ratingOf = (player, kind) => player.ratings?.[kind] ?? FIRST_RATING;

const rowOf = (code) => ({ BRONZE: 3, SILVER: 4 })[code] ?? 5;

export function rankOf(rating = FIRST_RATING) {
  let medal = Math.max(0, Math.floor((rating - FIRST_RATING) / POINTS_OF_MEDAL));
  for (const code of RANKS) {
    for (const name of SYMBOLS) {
      if (medal <= rowOf(code)) return { code, name, medal, exp: 0, elo: rating };
      medal -= rowOf(code) + 1;
    }
  }
  return { code: RANKS.at(-1), name: SYMBOLS.at(-1), medal: rowOf(RANKS.at(-1)), exp: 0, elo: rating };
}

// The chests of a season of two against two, by the least score for each.
export const CHESTS = [
  ['DIAMOND', 500],
  ['PLATINUM', 300],
  ['GOLD', 150],
  ['SILVER', 60],
  ['BRONZE', 0],
];

export const chestOf = (score) => CHESTS.find(([, least]) => score >= least)[0];

// The record of a season, which is kept as { score, win, lose }. Whoever hasn't played has none.
export const seasonOf = (season) => season && { chestName: chestOf(season.score), ...season };
