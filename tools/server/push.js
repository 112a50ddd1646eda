// The command `push`; control.js is its other end.
import { once } from 'node:events';
import { request } from 'node:http';
import { text } from 'node:stream/consumers';
import { parseArgs } from 'node:util';

import { controlSocket, defaultFolder } from './folder.js';

function fail(message) {
  console.error(message);
  process.exit(1);
}

const { values, positionals } = parseArgs({
  options: { data: { type: 'string', default: defaultFolder } },
  allowPositionals: true,
});
const [event, fields = '{}'] = positionals;
if (!event) fail(`Which message? For example: tools/server/push toast_message '{"message": "Hello"}'`);

const command = request({ socketPath: controlSocket(values.data), method: 'POST', agent: false });
command.end(`[${JSON.stringify(event)},${fields}]`);
const [response] = await once(command, 'response').catch(() => fail('The stand-in is not running; ./play starts it.'));
const answer = await text(response);
if (response.statusCode !== 200) fail(`The message was refused: ${answer}`);
if (answer === '0') fail('No game is connected.');
