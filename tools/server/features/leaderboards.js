// Twelve boards: four kinds, each for the world, the player's country and Facebook friends.
import { fitting } from '../json.js';
import { countryOf, playerRecord } from '../player.js';
import { ratingOf } from '../ranks.js';
import { ERROR } from '../session.js';

const PLACES = 100;

// What a board ranks by. The values of one board are compared with each other, as numbers or as BigInt.
const KINDS = [
  (player) => ratingOf(player, 'duel'),
  ({ progress }) => (/^\d+$/.test(progress?.levelValue) ? BigInt(progress.levelValue) : 0n),
  (player) => ratingOf(player, 'tournament') - (player.tournament?.lose ?? 0) / 1000, // fewer losses break a tie
  ({ season }) => season?.score ?? 0,
];
const REGIONS = [
  () => true,
  (own, other) => countryOf(own) === countryOf(other),
  (own, other) => own.facebookFriends?.includes(other.facebookId),
];

export const requests = {
  leaderboard({ server, account }, { type }) {
    const valueOf = KINDS[Math.floor(type / REGIONS.length)];
    const isListed = REGIONS[type % REGIONS.length];
    if (!valueOf || !isListed) return { status: ERROR };
    const ranked = server.accounts.players
      .filter((player) => player === account || (player.progress && isListed(account, player)))
      .map((player) => ({ player, value: valueOf(player) }))
      .sort((one, other) => (one.value < other.value ? 1 : one.value > other.value ? -1 : 0))
      .map(({ player }, place) => ({ player, ranking: place + 1 }));
    const record = ({ player, ranking }) => ({ ...playerRecord(server, player), ranking });
    return {
      leaderboard: {
        type,
        player: record(ranked.find(({ player }) => player === account)),
        topRanking: fitting(ranked.slice(0, PLACES).map(record)),
      },
    };
  },
};
