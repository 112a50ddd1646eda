// The log-in: by a saved token, by the device's id, with a new account, or by resuming the previous connection.
import { now, SECOND } from '../clock.js';
import { ownRecord } from '../player.js';

const LOGGED_IN = 0;
const NOT_LOGGED_IN = 1;
const TOKEN_INVALID = 2;
const RESUMABLE_FOR = 60 * SECOND;

// Sessions that were logged in when their connection dropped, by socket id. Each can be resumed once.
const dropped = new Map();

export function onDisconnect({ socket, account }) {
  if (account) dropped.set(socket.id, { account, until: now() + RESUMABLE_FOR });
}

export function onConnect(session) {
  for (const [id, { until }] of dropped) if (until < now()) dropped.delete(id);
  const { session: id, code } = session.socket.handshake.query;
  const account = dropped.get(id)?.account;
  dropped.delete(id);
  if (account && (!code || code === account.code)) session.account = account;
  session.send('session_information', { state: session.account ? LOGGED_IN : NOT_LOGGED_IN });
}

export const guestRequests = {
  validate_token(session, { code, token }) {
    const account = session.server.accounts.withToken(code, token);
    session.account = account ?? null;
    if (!account) return { status: TOKEN_INVALID };
    return { pushFriends: false, facebookConnected: !!account.facebookId, appCenterConnected: !!account.appCenterId };
  },

  get_token(session, { deviceId }) {
    const { accounts } = session.server;
    const account = accounts.create();
    accounts.bindDevice(account, deviceId);
    session.account = account;
    return { token: accounts.issueToken(account, { isInUse: true }), code: account.code };
  },

  // Offers the device's account, even one without progress. The game logs in afterwards, with the token of this reply.
  validate_device_id({ server }, { deviceId }) {
    const { accounts } = server;
    const account = accounts.withDevice(deviceId);
    if (!account) return {};
    return { token: accounts.issueToken(account), player: ownRecord(server, account) };
  },
};
