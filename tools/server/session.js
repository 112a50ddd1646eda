import { localTimeString, now } from './clock.js';

export const SUCCESS = 0;
export const ERROR = 1;

// One connection of a game. It hands each request to the feature that takes it.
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

  // Sends a server message when the running act is over.
  send(event, fields = {}) {
    this.server.post(() => this.#emit(event, fields));
  }

  open() {
    this.server.sessions.add(this);
    this.socket.onAny((event, request) => this.#take(event, request));
    this.socket.on('disconnect', () => {
      this.server.sessions.delete(this);
      this.#tellFeatures('onDisconnect');
    });
    this.#tellFeatures('onConnect');
    if (this.account) this.#tellFeatures('onLogin');
  }

  // Adds the fields that all server messages carry.
  #emit(event, fields) {
    const status = fields.status ?? SUCCESS;
    const message = status === SUCCESS ? 'Success' : 'Error';
    this.socket.emit(event, { status, message, timeServer: now(), localTimeString: localTimeString(), ...fields });
  }

  #take(event, request) {
    const open = this.#handler('guestRequests', event);
    const handler = open ?? this.#handler('requests', event);
    if (!handler || !(open || this.account)) return;

    const before = this.account;
    this.server.act(
      event,
      () => handler(this, request),
      (reply) => reply && this.#emit(event, reply),
    );
    if (this.account && this.account !== before) this.#tellFeatures('onLogin');
  }

  #handler(table, event) {
    return this.server.features.find((feature) => Object.hasOwn(feature[table] ?? {}, event))?.[table][event];
  }

  #tellFeatures(hook) {
    for (const feature of this.server.features) if (feature[hook]) this.server.act(hook, () => feature[hook](this));
  }
}
