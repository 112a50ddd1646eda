// The player's friends on Facebook, whom the game reports after a log-in there. The Facebook boards show them.
import { parse } from '../json.js';
import { friendshipStats } from '../player.js';
import { ERROR } from '../session.js';

export const requests = {
  // The ids come as a JSON list within the JSON.
  facebook_friends(session, { facebookIds }) {
    const { account } = session;
    account.facebookFriends = parse(facebookIds).filter((id) => typeof id === 'string' && id);
    session.send('stats_friendship', { code: account.code, friendshipStats: friendshipStats(account) });
    return {};
  },

  stats_friendship({ server }, { code }) {
    const player = server.accounts.withCode(code);
    return player ? { code, friendshipStats: friendshipStats(player) } : { status: ERROR, code };
  },
};
