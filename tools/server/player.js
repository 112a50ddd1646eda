// The player record that replies carry, of accounts and seeded players alike.
import { isCount, isSavedGame, isText } from './checks.js';
import { rankOf, seasonOf } from './ranks.js';

// The fields that the game decides, and what they may hold. All others are the server's, whatever the game sends for them.
const GAME_FIELDS = {
  canReceiveNotify: isCount,
  name: (value) => isText(value, 100), // those of social networks are the longest
  avatar: (value) => isText(value, 500),
  gold: isCount,
  diamond: isCount,
  energy: isCount,
  endlessValue: (value) => isCount(value, Number.MAX_SAFE_INTEGER),
  levelValue: (value) => ['number', 'bigint'].includes(typeof value) && /^\d{1,18}$/.test(value),
  data: isSavedGame,
  vip: isCount,
};

// What doesn't fit leaves the last sound value.
export function keepProgress(account, player) {
  const sound = Object.entries(GAME_FIELDS).filter(([field, fits]) => fits(player[field]));
  account.progress = { ...account.progress, ...Object.fromEntries(sound.map(([field]) => [field, player[field]])) };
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

// The record for the player's own game. Nobody else may see the id of the device's game service: whoever sends it gets
// the account.
export const ownRecord = (server, account) => ({
  ...playerRecord(server, account),
  appCenterId: account.appCenterId ?? '',
});
