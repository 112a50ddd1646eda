// --scripted: the server follows the clock of a test, which plays minutes of the game in a second.
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';

import { setClock } from './clock.js';
import { seed } from './random.js';
import { forgetMissed } from './recovery.js';

let measured;

export function followPlays(http, io, relay) {
  seed(1);
  measured = io;

  // Every HTTP request and new connection carries the test's time in its query.
  const takeTime = (request) => {
    const time = new URL(request.url, 'http://localhost').searchParams.get('playTime');
    if (time) setClock(Number(time));
  };
  http.prependListener('request', takeTime).prependListener('upgrade', takeTime);

  // After the datagrams of each frame the test sends a mark, and waits for its return. The server of the samples has none.
  relay?.on('message', (mark, { port, address }) => {
    if (mark.toString('latin1').startsWith('mark')) relay.send(mark, port, address);
  });

  // The test sends its time in each frame and waits for the acknowledgement. Requests are handled in order, so all
  // replies to the earlier ones have arrived by then.
  io.on('connection', (socket) =>
    socket.onAny((event, time, acknowledge) => {
      if (event !== 'play_time') return;
      setClock(time);
      acknowledge?.();
    }),
  );
}

export const pages = {
  // The bytes in use, garbage excluded.
  '/memory'() {
    forgetMissed(measured); // it is kept by the machine's time, in which a test sends a hundred times as much
    setFlagsFromString('--expose-gc');
    runInNewContext('gc')();
    return String(process.memoryUsage().heapUsed);
  },
};
