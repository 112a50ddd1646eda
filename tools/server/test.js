// Tests of what the features stand on: node --test tools/server/test.js
import assert from 'node:assert/strict';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

import { MINUTE, SECOND, now, setClock } from './clock.js';
import { Server } from './server.js';

function makeServer(context) {
  const folder = mkdtempSync(join(tmpdir(), 'stand-in-'));
  context.after(() => rmSync(folder, { recursive: true }));
  return new Server(folder, []);
}

test('everything is saved before the reply, and the reply leaves before the news', (context) => {
  const server = makeServer(context);
  const saved = () => JSON.parse(readFileSync(join(server.folder, 'clans.json')));
  const sent = [];
  const act = () => {
    server.post(() => sent.push(['news', ...saved()]));
    server.storage.open('clans', () => []).push('Vega');
    return 'reply';
  };
  server.act('found_clan', act, (reply) => sent.push([reply, ...saved()]));
  assert.deepEqual(sent, [
    ['reply', 'Vega'],
    ['news', 'Vega'],
  ]);
});

test('an act that fails sends nothing, and the next one works', (context) => {
  const server = makeServer(context);
  context.mock.method(console, 'error', () => {});
  const sent = [];
  server.act('broken', () => {
    server.post(() => sent.push('half a story'));
    throw new Error('a fault in a feature');
  });
  server.act('sound', () => server.post(() => sent.push('news')));
  assert.deepEqual(sent, ['news']);
});

test("timers run in their order on a test's time, and can be cancelled", (context) => {
  const server = makeServer(context);
  setClock(0);
  const ran = [];
  const note = (name) => () => ran.push([name, now()]);
  server.after(2 * SECOND, note('second'));
  server.after(SECOND, note('first'));
  const cancel = server.after(SECOND, note('never'));
  server.after(3 * SECOND, () => server.after(MINUTE, note('later')));
  cancel();
  setClock(900);
  assert.deepEqual(ran, []);
  setClock(5 * SECOND);
  setClock(MINUTE + 5 * SECOND);
  assert.deepEqual(ran, [
    ['first', 5000],
    ['second', 5000],
    ['later', 65000],
  ]);
});
