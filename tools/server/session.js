import { localTimeString, now } from './clock.js';

export const SUCCESS = 0;
export const ERROR = 1;

// One connection of a game. It hands each request to the feature that takes it, saves the accounts, and only then sends
// the reply, so that nothing is confirmed that a crash could lose.
export class Session {
  account = null; // set by the log-in

  constructor(server, socket) {
    this.server = server;
    this.socket = socket;
  }

  // The address at which the game reaches this server's pages.
  get origin() {
    return `http://127.0.0.1:${this.socket.request.socket.localPort}`;
  }

  // Sends a server message, with the fields that all of them carry.
  send(event, fields = {}) {
    const status = fields.status ?? SUCCESS;
    const message = status === SUCCESS ? 'Success' : 'Error';
    this.socket.emit(event, { status, message, timeServer: now(), localTimeString: localTimeString(), ...fields });
  }

  open() {
    this.server.sessions.add(this);
    this.socket.onAny((event, request) => this.#guarded(event, () => this.#take(event, request)));
    this.socket.on('disconnect', () => {
      this.server.sessions.delete(this);
      this.#tellFeatures('onDisconnect');
    });
    this.#tellFeatures('onConnect');
    if (this.account) this.#tellFeatures('onLogin');
  }

  #take(event, request) {
    const open = this.#handler('guestRequests', event);
    const handler = open ?? this.#handler('requests', event);
    if (!handler || !(open || this.account)) return;

    const before = this.account;
    const reply = handler(this, request);
    this.server.accounts.save();
    if (reply) this.send(event, reply);
    if (this.account && this.account !== before) this.#tellFeatures('onLogin');
  }

  #handler(table, event) {
    return this.server.features.find((feature) => Object.hasOwn(feature[table] ?? {}, event))?.[table][event];
  }

  #tellFeatures(hook) {
    for (const feature of this.server.features) this.#guarded(hook, () => feature[hook]?.(this));
    this.#guarded(hook, () => this.server.accounts.save());
  }

  // A malformed request, or a fault in a feature, costs that request and not the server.
  #guarded(what, action) {
    try {
      action();
    } catch (error) {
      console.error(`${what} failed:`, error);
    }
  }
}
