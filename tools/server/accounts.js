import { createHash, randomBytes } from 'node:crypto';

import { isText } from './checks.js';
import { now } from './clock.js';
import { seededPlayers } from './seeded_players.js';

const FIRST_CODE = 100001; // far below those of the seeded players
const LONGEST_ID = 100;
const TOKENS_KEPT = 8; // an account may be in use on several devices
const DEVICES_KEPT = 20;

const digest = (token) => createHash('sha256').update(String(token)).digest('hex');

// A device whose owner has limited tracking reports no identifier, or one of zeros that it shares with all the others.
const isDeviceId = (id) => isText(id, LONGEST_ID) && /[^0-]/.test(id);

// All accounts. An account is a plain object; a feature keeps its state in a member of its own. Of the session tokens only
// digests are kept. The seeded players have the same members, but nobody can log in as one of them.
export class Accounts {
  #all;

  constructor(storage) {
    this.#all = storage.open('accounts', () => []);
  }

  create() {
    const account = { code: String(FIRST_CODE + this.#all.length), createDate: now(), tokens: [], devices: [] };
    this.#all.push(account);
    return account;
  }

  find(test) {
    return this.#all.find(test);
  }

  // Everybody that a player can meet.
  get players() {
    return [...this.#all, ...seededPlayers.values()];
  }

  // The account or the seeded player with this code.
  withCode(code) {
    return seededPlayers.get(code) ?? this.find((account) => account.code === code);
  }

  // `isInUse` says that the game which gets the token has logged in already. Tokens that never logged in are forgotten
  // first, and then the one whose last log-in is the longest ago.
  issueToken(account, { isInUse = false } = {}) {
    const token = randomBytes(24).toString('base64url');
    const unused = (account.unusedTokens ??= []);
    (isInUse ? account.tokens : unused).push(digest(token));
    const isAnyIdle = unused.length > (isInUse ? 0 : 1);
    if (account.tokens.length + unused.length > TOKENS_KEPT) (isAnyIdle ? unused : account.tokens).shift();
    return token;
  }

  withToken(code, token) {
    const used = digest(token);
    const without = (list = []) => list.filter((each) => each !== used);
    const account = this.find((each) => each.code === code);
    if (!account || ![...account.tokens, ...(account.unusedTokens ?? [])].includes(used)) return undefined;
    account.unusedTokens = without(account.unusedTokens);
    account.tokens = [...without(account.tokens), used];
    return account;
  }

  // A device belongs to the account that was last used on it.
  bindDevice(account, deviceId) {
    if (!isDeviceId(deviceId)) return;
    const former = this.withDevice(deviceId);
    if (former === account) return;
    if (former) former.devices = former.devices.filter((id) => id !== deviceId);
    account.devices = [...account.devices, deviceId].slice(-DEVICES_KEPT);
  }

  withDevice(deviceId) {
    return this.find((account) => account.devices.includes(deviceId));
  }
}
