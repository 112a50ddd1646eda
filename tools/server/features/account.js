// The account's progress, its devices, and its links to social networks.
import { readFileSync } from 'node:fs';

import { isText } from '../checks.js';
import { keepProgress, ownRecord, playerRecord } from '../player.js';
import { ERROR } from '../session.js';

const TAKE_SERVER_DATA = 2;
const LONGEST_ID = 100;

const linkedAccount = (accounts, field, id) => id && accounts.find((account) => account[field] === id);

const validateLink = (field) => (session, request) => {
  const linked = linkedAccount(session.server.accounts, field, request[field]);
  return linked?.progress && linked !== session.account ? { player: playerRecord(session.server, linked) } : {};
};

// The users of the game's test network. A player's id on it is public, so only the access token shows whose it is.
const USERS = JSON.parse(readFileSync(new URL('../../../content/social/users.json', import.meta.url), 'utf8'));
const isFacebookUser = ({ facebookId, facebookToken }) =>
  USERS.some(({ id, token }) => id === facebookId && token === facebookToken);

// The device's game service has no such token.
const hasGameId = ({ appCenterId }) => isText(appCenterId, LONGEST_ID) && appCenterId !== '';

const connect = (field, isAllowed) => (session, request) => {
  if (!isAllowed(request)) return { status: ERROR };
  const { accounts } = session.server;
  const id = request[field];
  const linked = linkedAccount(accounts, field, id);
  if (linked && request.dataSyncType === TAKE_SERVER_DATA) session.account = linked;
  else if (linked) delete linked[field];
  session.account[field] = id;
  const player = ownRecord(session.server, session.account);
  return { player: { ...player, name: player.name || request.name }, token: accounts.issueToken(session.account, { isInUse: true }) };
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
  facebook_connect: connect('facebookId', isFacebookUser),
  app_center_connect: connect('appCenterId', hasGameId),
};
