// Friends, requests and follows, and the player's friends on Facebook. All lists are those of the real accounts, so they
// last; what a seeded player thinks of an account isn't kept.
import { isText, listIn } from '../checks.js';
import { SECOND } from '../clock.js';
import { fitting } from '../json.js';
import { friendshipStats, playerRecord } from '../player.js';
import { randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';

const REQUEST = 0;
const ACCEPT = 1;
const FOLLOW = 0;
const MOST_FACEBOOK_FRIENDS = 5000; // the network's own limit
const LONGEST_FACEBOOK_ID = 30;
const [FOLLOWED_MYSELF, WAS_FRIEND, DUPLICATE_REQUEST, BE_FRIEND] = [20, 21, 22, 23];

const has = (player, list, code) => player[list]?.includes(code) ?? false;
const add = (player, list, code) => {
  if (!has(player, list, code)) player[list] = [...(player[list] ?? []), code];
};
const remove = (player, list, code) => {
  player[list] = (player[list] ?? []).filter((each) => each !== code);
};
const isSeeded = ({ code }) => seededPlayers.has(code);

// Changes the list of another player, if that is an account.
const tell = (change, other, list, code) => isSeeded(other) || change(other, list, code);

const statusOf = (account, code) => ({
  friendshipStatus: {
    code,
    isFriend: has(account, 'friends', code),
    isRequesting: has(account, 'askedFriends', code),
    isFollowing: has(account, 'follows', code),
  },
});

// Tells a player what another one has changed between them.
function announce(server, player, { code }) {
  server.send(player.code, 'friendship_status', statusOf(player, code));
  server.send(player.code, 'my_friends', listed(server, player, 'friends'));
  server.send(player.code, 'my_requests', listed(server, player, 'friendRequests'));
  server.send(player.code, 'stats_friendship', { code: player.code, friendshipStats: friendshipStats(player) });
}

function befriend(account, other) {
  for (const list of ['friendRequests', 'askedFriends']) {
    remove(account, list, other.code);
    tell(remove, other, list, account.code);
  }
  add(account, 'friends', other.code);
  tell(add, other, 'friends', account.code);
}

// A friendly seeded player accepts after a few seconds.
function letAnswer(server, account, other) {
  if (!isSeeded(other) || !other.friendly) return;
  server.after((2 + randomBelow(4)) * SECOND, () => {
    if (!has(account, 'askedFriends', other.code)) return;
    befriend(account, other);
    announce(server, account, other);
  });
}

export function onLogin({ server, account }) {
  const admirers = [...seededPlayers.values()].filter(({ friendly, progress }) => friendly && progress.name);
  account.friendRequests ??= admirers.slice(3, 5).map(({ code }) => code);
  for (const code of account.askedFriends ?? []) letAnswer(server, account, server.accounts.withCode(code));
}

function ask(server, account, other) {
  if (has(account, 'friends', other.code)) return { status: WAS_FRIEND, message: 'You are friends already.' };
  if (has(account, 'askedFriends', other.code))
    return { status: DUPLICATE_REQUEST, message: 'You have asked this player already.' };
  if (has(account, 'friendRequests', other.code)) {
    befriend(account, other);
    return { status: BE_FRIEND };
  }
  add(account, 'askedFriends', other.code);
  tell(add, other, 'friendRequests', account.code);
  letAnswer(server, account, other);
  return {};
}

function answer(account, other, accepts) {
  if (!has(account, 'friendRequests', other.code))
    return { status: ERROR, message: 'This request is no longer there.' };
  if (accepts) befriend(account, other);
  remove(account, 'friendRequests', other.code);
  tell(remove, other, 'askedFriends', account.code);
  return {};
}

const unknownPlayer = { status: ERROR, message: 'This player does not exist.' };

function listed(server, account, list) {
  const players = (account[list] ?? []).map((code) => playerRecord(server, server.accounts.withCode(code)));
  return { total: players.length, players: fitting(players) };
}
const listOf = (list) => ({ server, account }) => listed(server, account, list);

export const requests = {
  my_friends: listOf('friends'),
  my_requests: listOf('friendRequests'),
  my_follows: listOf('follows'),

  // The replies repeat the type and the code, also when they refuse.
  request_friend({ server, account }, { type, code }) {
    const other = server.accounts.withCode(code);
    if (!other) return { ...unknownPlayer, type, code };
    if (other === account) return { status: ERROR, message: 'You are your own best friend already.', type, code };
    const reply = type === REQUEST ? ask(server, account, other) : answer(account, other, type === ACCEPT);
    if (!reply.status || reply.status === BE_FRIEND) announce(server, other, account);
    return { ...reply, type, code };
  },

  unfriend({ server, account }, { code }) {
    if (!has(account, 'friends', code)) return { status: ERROR, message: 'You are no longer friends.', code };
    remove(account, 'friends', code);
    const other = server.accounts.withCode(code);
    tell(remove, other, 'friends', account.code);
    announce(server, other, account);
    return { code };
  },

  follow({ server, account }, { type, code }) {
    const other = server.accounts.withCode(code);
    if (!other) return { ...unknownPlayer, type, code };
    if (other === account) return { status: FOLLOWED_MYSELF, message: "You can't follow yourself.", type, code };
    const change = type === FOLLOW ? add : remove;
    change(account, 'follows', code);
    tell(change, other, 'followers', account.code);
    return { type, code };
  },

  friendship_status: ({ account }, { code }) => statusOf(account, code),

  stats_friendship({ server }, { code }) {
    const player = server.accounts.withCode(code);
    return player ? { code, friendshipStats: friendshipStats(player) } : { status: ERROR, code };
  },

  // The ids come as a JSON list within the JSON. The Facebook boards show those players.
  facebook_friends(session, { facebookIds }) {
    const { account } = session;
    const ids = listIn(facebookIds).filter((id) => id && isText(id, LONGEST_FACEBOOK_ID));
    account.facebookFriends = ids.slice(0, MOST_FACEBOOK_FRIENDS);
    session.send('stats_friendship', { code: account.code, friendshipStats: friendshipStats(account) });
    return {};
  },
};
