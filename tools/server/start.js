// Puts the stand-in together: Socket.IO and HTTP on one loopback port, served by the modules of features/.
import { once } from 'node:events';
import { mkdirSync, readdirSync } from 'node:fs';
import { createServer } from 'node:http';
import { setTimeout as wait } from 'node:timers/promises';

import { Server as SocketServer } from 'socket.io';

import { isServing, listenForCommands } from './control.js';
import { parser } from './json.js';
import { loopback } from './loopback.js';
import { servePage } from './pages.js';
import { recovery, supportRecovery } from './recovery.js';
import { Relay } from './relay.js';
import * as scripted from './scripted.js';
import { Server } from './server.js';
import { Session } from './session.js';
import { traceTo } from './trace.js';

// Where another stand-in serves this data folder already, calls `onShared` and takes over when that one ends. Returns
// its port and that of the match relay.
export async function startServer(options, onShared) {
  mkdirSync(options.data, { recursive: true, mode: 0o700 });
  const features = await loadFeatures();
  let server;
  const http = createServer((request, response) => servePage(server, request, response));
  const io = new SocketServer(http, { ...loopback, ...recovery, parser });
  await takePort(http, options, onShared);

  server = new Server(options.data, features); // only now, since the other stand-in may have changed the files
  server.relay = new Relay(server);
  const relayPort = await server.relay.listen(Number(options.port));
  if (options.scripted) {
    features.push(scripted);
    scripted.followPlays(http, io, server.relay.socket);
  }
  if (options.trace) traceTo(options.trace, io);
  supportRecovery(server, io);
  io.on('connection', (socket) => new Session(server, socket).open());
  await listenForCommands(server);
  return { port: http.address().port, relayPort };
}

function loadFeatures() {
  const folder = new URL('features/', import.meta.url);
  const files = readdirSync(folder).filter((file) => file.endsWith('.js'));
  return Promise.all(files.sort().map((file) => import(new URL(file, folder))));
}

async function takePort(http, { port, data }, onShared) {
  for (let shared = false, tries = 0; ; await wait(200)) {
    try {
      await once(http.listen(Number(port), '127.0.0.1'), 'listening');
      return;
    } catch (error) {
      if (error.code !== 'EADDRINUSE') throw error;
      if (shared) continue;
      shared = await isServing(data);
      if (shared) onShared();
      else if (++tries > 5) throw new Error(`another program uses port ${port}`);
    }
  }
}
