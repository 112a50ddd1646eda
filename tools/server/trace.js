// --trace FILE: appends each connection's query and each request to a file, a JSON list `[event, fields]` a line.
import { appendFileSync } from 'node:fs';

import { stringify } from './json.js';

// Each of these opens an account.
const isSecret = (key) => /token$|^session$|^(device|appCenter)Id$/i.test(key);
const hideSecrets = (key, value) => (isSecret(key) && value && typeof value === 'string' ? '***' : value);

export function traceTo(file, io) {
  const write = (event, fields) => appendFileSync(file, `${stringify([event, fields], hideSecrets)}\n`, { mode: 0o600 });
  io.on('connection', (socket) => {
    const { playTime, ...query } = socket.handshake.query;
    write('connection', query);
    socket.onAny((event, request) => event !== 'play_time' && write(event, request));
  });
}
