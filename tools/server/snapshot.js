// The saved game of a seeded player, as far as others see it (game/state/player_data_util.h).

const LEVELS = 105;
const LEVELS_OF_RANK = 30;

// For each type of craft the campaign's level from which players own it, and its first rank.
const NEVER = Infinity;
const SHIPS = { opens: [1, 10, 24, NEVER, NEVER, 32, 62, 50, 76, 96], firstRanks: [1, 1, 1, 1, 1, 2, 3, 3, 3, 4] };
const WINGMEN = { opens: [3, 8, 18, 28, 44, 56, 84], firstRanks: [1, 1, 1, 1, 2, 2, 3] };
const WINGS = { opens: [35, 52, 88], firstRanks: [1, 1, 2] };

// The lists of one kind of craft, and what the player flies: one of the two newest types, upgraded beyond the others.
function craftOf({ opens, firstRanks }, level, taste) {
  const owned = opens.map((opening, k) => ({ type: k + 1, opening })).filter(({ opening }) => opening <= level);
  const newest = owned.sort((one, other) => other.opening - one.opening).map(({ type }) => type);
  const [selected = 0, other = 0] = taste % 2 ? newest.slice(0, 2).reverse() : newest;
  const levels = opens.map((opening, k) => {
    if (opening > level) return 0;
    const upgraded = Math.round((8 + 1.6 * level) * (k + 1 === selected ? 1 : 0.6));
    return Math.max(upgraded, 1 + (firstRanks[k] - 1) * LEVELS_OF_RANK);
  });
  return {
    selected,
    other,
    levels,
    unlocked: levels.map((reached) => Math.min(reached, 1)),
    ranks: levels.map((reached) => Math.ceil(reached / LEVELS_OF_RANK)),
    cards: levels.map((reached, k) => (reached * 7 + taste + k) % 40),
  };
}

// Three flags for each level up to the highest that is open; that one has no star yet.
function starsUpTo(completed, taste) {
  const stars = Array.from({ length: completed }, (_, k) => ((k * 5 + taste) % 4 === 0 ? [1, 1, 0] : [1, 1, 1]));
  return [...stars, [0, 0, 0]].flat();
}

export function snapshot(strength, taste) {
  const normal = 1 + Math.round((LEVELS - 1) * strength);
  const completed = [normal, Math.max(0, normal - 25), Math.max(0, 2 * (normal - 75))];
  const stars = completed.map((levels) => starsUpTo(levels, taste));
  const [ships, wingmen, wings] = [SHIPS, WINGMEN, WINGS].map((kind) => craftOf(kind, normal, taste));
  const data = {
    currentLevel3Mode: completed.map((levels) => levels + 1),
    listAirCraft: ships.unlocked,
    listWing: wings.unlocked,
    listWingman: wingmen.unlocked,
    listLevelPlane: ships.levels,
    listLevelWing: wings.levels,
    listLevelWingmanNew: wingmen.levels,
    listRankPlane: ships.ranks,
    listRankWing: wings.ranks,
    listRankWingman: wingmen.ranks,
    listSpaceShipCard: ships.cards,
    listWingCard: wings.cards,
    listWingmanCard: wingmen.cards,
    selectedShip: ships.selected,
    selectedLeftWingman: wingmen.selected,
    selectedRightWingman: wingmen.other,
    selectedWing: wings.selected,
    selectedShipTournament: ships.selected,
    starsNormal: stars[0],
    starsHard: stars[1],
    starsHell: stars[2],
  };
  // Six groups of three digits: for each difficulty the highest level with a star plus 1, and the stars.
  const groups = completed.flatMap((levels, k) => [levels + 1, stars[k].reduce((sum, star) => sum + star)]);
  return {
    levelValue: groups.reduce((packed, group) => packed * 1000n + BigInt(group), 0n),
    data: JSON.stringify(data),
  };
}
