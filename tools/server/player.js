// The player record that replies carry, of accounts and seeded players alike.
import { rankOf, seasonOf } from './ranks.js';

// The fields that the game decides. All others are the server's, whatever the game sends for them.
const GAME_FIELDS = [
  'canReceiveNotify',
  'name',
  'avatar',
  'gold',
  'diamond',
  'energy',
  'endlessValue',
  'levelValue',
  'data',
  'vip',
];

export function keepProgress(account, player) {
  account.progress = Object.fromEntries(GAME_FIELDS.map((field) => [field, player[field]]));
}

// The highest campaign level that somebody has completed on Normal, of the progress that their game reports.
export const levelOf = (progress) => {
  const packed = String(progress?.levelValue ?? 0);
  return /^\d+$/.test(packed) ? Number(BigInt(packed) / 10n ** 15n) - 1 : 0;
};

// Everybody plays on this machine, and so in one country. Most of the seeded players live elsewhere.
const HOME_COUNTRY = 'US';
export const countryOf = (player) => player.country ?? HOME_COUNTRY;

// The counts are the lengths of the lists of codes that the features keep, and of Facebook's ids.
export const friendshipStats = (player) => ({
  numFriend: player.friends?.length ?? 0,
  numRequested: player.friendRequests?.length ?? 0,
  numFollow: player.follows?.length ?? 0,
  numFollower: player.followers?.length ?? 0,
  numFriendFb: player.facebookFriends?.length ?? 0,
});

// The record is built anew and never echoed: the game drops a message that names one of its constants, and the
// `playerClan` that it sends is full of them. A nested record that is undefined is left out.
export function playerRecord(server, player) {
  const ratings = player.ratings ?? {};
  return {
    code: player.code,
    country: countryOf(player),
    facebookId: player.facebookId ?? '',
    appCenterId: player.appCenterId ?? '',
    win: player.win ?? 0,
    lose: player.lose ?? 0,
    playerLevel: rankOf(ratings.duel),
    megaPlayerLevel: rankOf(ratings.tournament),
    pvp2vs2PlayerLevel: rankOf(ratings.pair),
    pvP2vs2SeasonData: seasonOf(player.season),
    playerClan: player.playerClan,
    friendshipStats: friendshipStats(player),
    medal: player.medal ?? 0,
    createDate: player.createDate,
    offline: !server.isOnline(player),
    ...player.progress,
  };
}
