// The player record that replies carry.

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

const firstRank = () => ({ code: 'BRONZE', name: 'Bronze', medal: 0, exp: 0, elo: 1000 });

export function keepProgress(account, player) {
  account.progress = Object.fromEntries(GAME_FIELDS.map((field) => [field, player[field]]));
}

// The record is built anew and never echoed: the game drops a message that names one of its constants, and the
// `playerClan` that it sends is full of them.
export function playerRecord(account) {
  return {
    code: account.code,
    facebookId: account.facebookId ?? '',
    appCenterId: account.appCenterId ?? '',
    playerLevel: firstRank(),
    megaPlayerLevel: firstRank(),
    pvp2vs2PlayerLevel: firstRank(),
    createDate: account.createDate,
    ...account.progress,
  };
}
