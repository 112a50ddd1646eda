// Starts the stand-in server. README.md explains the options.
import { parseArgs } from 'node:util';

import { defaultFolder } from './folder.js';
import { startServer } from './start.js';

const { values: options } = parseArgs({
  options: {
    port: { type: 'string', default: '9988' },
    data: { type: 'string', default: defaultFolder },
    trace: { type: 'string' },
    attached: { type: 'boolean' },
    scripted: { type: 'boolean' },
  },
});

if (options.attached) process.stdin.on('end', () => process.exit()).resume();

try {
  const { port, relayPort } = await startServer(options, () => console.log('Another stand-in server runs already.'));
  console.log(`The stand-in server listens on 127.0.0.1:${port} and relays matches on 127.0.0.1:${relayPort}`);
} catch (error) {
  console.error(`The stand-in server cannot start: ${error.message}`);
  process.exit(1);
}
