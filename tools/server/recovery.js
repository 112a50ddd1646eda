// Games get what they have missed while their line was broken: Socket.IO keeps it and sends it to a game that comes back.
import { getHeapStatistics } from 'node:v8';

import { MINUTE, SECOND } from './clock.js';

export const recovery = { connectionStateRecovery: { maxDisconnectionDuration: 5 * MINUTE } };

export const forgetMissed = (io) => io.sockets.adapter.packets.splice(0);

// Whether more than half of the memory is in use that Node may take.
function isMemoryShort() {
  const { used_heap_size: used, heap_size_limit: limit } = getHeapStatistics();
  return used > limit / 2;
}

export function supportRecovery(server, io) {
  // A phone that changes its network comes back before the server notices the loss, and nothing counts as missed until
  // then. So its old connection ends as soon as the new one begins. The "connection" event of `io` comes too late for
  // that: by then Socket.IO has looked for missed messages.
  io.engine.on('connection', ({ request }) => {
    const session = new URL(request.url, 'http://localhost').searchParams.get('session');
    io.sockets.sockets.get(session)?.conn.close(true);
  });

  // A game that comes back names the last message that it has heard, and gets nothing if the server has forgotten that
  // one. So even a game that nobody talks to hears something now and then. It ignores this.
  const sendAlive = () => {
    if (isMemoryShort()) forgetMissed(io); // a game that asks for long lists all the time would end the server
    io.emit('alive');
    server.after(20 * SECOND, sendAlive);
  };
  sendAlive();
}
