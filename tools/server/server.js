import { Accounts } from './accounts.js';
import { startTimer } from './clock.js';
import { Storage } from './storage.js';

// What the features share: the accounts, the connected games, timers, and the way in which everything is done.
export class Server {
  sessions = new Set();
  #outbox = null;

  constructor(folder, features) {
    this.folder = folder;
    this.features = features;
    this.storage = new Storage(folder);
    this.accounts = new Accounts(this.storage);
  }

  // Runs a feature's code for a request, a timer or a command. What it changes is saved before anything leaves, so that
  // nothing is confirmed that a crash could lose; then `reply` gets its result, and the messages that it sent follow. A
  // malformed request, or a fault in a feature, costs this act and not the server.
  act(what, action, reply = () => {}) {
    const outbox = [];
    this.#outbox = outbox;
    try {
      const result = action();
      this.storage.save();
      reply(result);
      for (const send of outbox) send();
    } catch (error) {
      // What the system refuses, such as writing to a full disk, is no fault of the code.
      console.error(`${what} failed:`, error.syscall ? error.message : error);
    } finally {
      this.#outbox = null;
    }
  }

  // Sends when the running act is over.
  post(send) {
    if (this.#outbox) this.#outbox.push(send);
    else send();
  }

  // Runs the action once, after so many milliseconds of `clock.js`. Returns a function that cancels it.
  after(delay, action) {
    return startTimer(delay, () => this.act('a timer', action));
  }

  // Sends a message to the games that are logged in to this account. Seeded players and absent ones hear nothing.
  send(code, event, fields) {
    for (const session of this.sessions) if (session.account?.code === code) session.send(event, fields);
  }

  isOnline(player) {
    return player.online ?? [...this.sessions].some(({ account }) => account === player);
  }
}
