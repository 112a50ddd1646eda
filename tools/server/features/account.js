// The account's progress, its devices, and its links to social networks.
import { keepProgress, playerRecord } from '../player.js';
import { ERROR } from '../session.js';

const TAKE_SERVER_DATA = 2;

const linkedAccount = (accounts, field, id) => id && accounts.find((account) => account[field] === id);

const validateLink = (field) => (session, request) => {
  const linked = linkedAccount(session.server.accounts, field, request[field]);
  return linked?.progress && linked !== session.account ? { player: playerRecord(session.server, linked) } : {};
};

// A real server would ask the network whether the request's access token belongs to that id. The stand-in can't.
const connect = (field) => (session, request) => {
  const { accounts } = session.server;
  const id = request[field];
  if (typeof id !== 'string' || !id) return { status: ERROR };
  const linked = linkedAccount(accounts, field, id);
  if (linked && request.dataSyncType === TAKE_SERVER_DATA) session.account = linked;
  else if (linked) delete linked[field];
  session.account[field] = id;
  const player = playerRecord(session.server, session.account);
  return { player: { ...player, name: player.name || request.name }, token: accounts.issueToken(session.account) };
};

export const requests = {
  update_player({ server, account }, { player }) {
    if (player.code !== account.code) return { status: ERROR };
    keepProgress(account, player);
    return { player: playerRecord(server, account) };
  },

  update_device_id({ server, account }, { deviceId }) {
    server.accounts.bindDevice(account, deviceId);
    return {};
  },

  validate_facebook_id: validateLink('facebookId'),
  validate_app_center_id: validateLink('appCenterId'),
  facebook_connect: connect('facebookId'),
  app_center_connect: connect('appCenterId'),
};
