// Puts the stand-in together: Socket.IO and HTTP on one loopback port, served by the modules of features/.
import { once } from 'node:events';
import { mkdirSync, readdirSync } from 'node:fs';
import { createServer } from 'node:http';

import { Server } from 'socket.io';

import { Accounts } from './accounts.js';
import { listenForCommands } from './control.js';
import { parser } from './json.js';
import { followPlays } from './scripted.js';
import { Session } from './session.js';
import { traceTo } from './trace.js';

// Returns the port.
export async function startServer(options) {
  mkdirSync(options.data, { recursive: true, mode: 0o700 });
  const server = {
    folder: options.data,
    accounts: new Accounts(options.data),
    features: await loadFeatures(),
    sessions: new Set(),
  };

  const http = createServer((request, response) => servePage(server, request, response));
  const io = new Server(http, {
    path: '/tormek-vashu/',
    transports: ['websocket'],
    serveClient: false,
    parser,
    // The game pauses while its window has no focus, as it does while somebody types a command for it.
    pingTimeout: 30 * 60 * 1000,
    // Only browsers send an origin. A web page that happens to be open on this machine has no business here.
    allowRequest: (request, decide) => decide(null, !request.headers.origin),
  });
  if (options.scripted) followPlays(http, io);
  if (options.trace) traceTo(options.trace, io);
  io.on('connection', (socket) => new Session(server, socket).open());

  await once(http.listen(Number(options.port), '127.0.0.1'), 'listening');
  await listenForCommands(server);
  return http.address().port;
}

function loadFeatures() {
  const folder = new URL('features/', import.meta.url);
  const files = readdirSync(folder).filter((file) => file.endsWith('.js'));
  return Promise.all(files.sort().map((file) => import(new URL(file, folder))));
}

function servePage(server, request, response) {
  const [path] = request.url.split('?');
  const feature = server.features.find(({ pages = {} }) => Object.hasOwn(pages, path));
  if (!feature) return response.writeHead(404).end();
  try {
    const text = feature.pages[path](server, `http://127.0.0.1:${request.socket.localPort}`);
    response.writeHead(200, { 'Content-Type': 'text/plain; charset=utf-8' }).end(text);
  } catch (error) {
    console.error(`${path} failed:`, error);
    response.writeHead(500).end();
  }
}
