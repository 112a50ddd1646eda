import { createHash, randomBytes } from 'node:crypto';
import { closeSync, existsSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { now } from './clock.js';
import { parse, stringify } from './json.js';

const FIRST_CODE = 100001;
const TOKENS_KEPT = 8; // an account may be in use on several devices

const digest = (token) => createHash('sha256').update(String(token)).digest('hex');

// A device whose owner has limited tracking reports no identifier, or one of zeros that it shares with all the others.
const isDeviceId = (id) => typeof id === 'string' && /[^0-]/.test(id);

// All accounts, in one file that is replaced whole. An account is a plain object; a feature keeps its state in a member
// of its own. Of the session tokens only digests are kept.
export class Accounts {
  #file;
  #saved;
  #all;

  constructor(folder) {
    this.#file = join(folder, 'accounts.json');
    this.#saved = existsSync(this.#file) ? readFileSync(this.#file, 'utf8') : '[]';
    this.#all = parse(this.#saved);
  }

  create() {
    const account = { code: String(FIRST_CODE + this.#all.length), createDate: now(), tokens: [], devices: [] };
    this.#all.push(account);
    return account;
  }

  find(test) {
    return this.#all.find(test);
  }

  issueToken(account) {
    const token = randomBytes(24).toString('base64url');
    account.tokens = [...account.tokens, digest(token)].slice(-TOKENS_KEPT);
    return token;
  }

  withToken(code, token) {
    return this.find((account) => account.code === code && account.tokens.includes(digest(token)));
  }

  // A device belongs to the account that was last used on it.
  bindDevice(account, deviceId) {
    if (!isDeviceId(deviceId)) return;
    const former = this.withDevice(deviceId);
    if (former === account) return;
    if (former) former.devices = former.devices.filter((id) => id !== deviceId);
    account.devices.push(deviceId);
  }

  withDevice(deviceId) {
    return this.find((account) => account.devices.includes(deviceId));
  }

  // Does nothing when nothing has changed.
  save() {
    const text = stringify(this.#all, null, 1);
    if (text === this.#saved) return;
    const file = openSync(`${this.#file}.new`, 'w', 0o600);
    try {
      writeFileSync(file, text);
      fsyncSync(file);
    } finally {
      closeSync(file);
    }
    renameSync(`${this.#file}.new`, this.#file);
    this.#saved = text;
  }
}
