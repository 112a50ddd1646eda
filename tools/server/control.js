// Takes the commands of `push` on a Unix socket in the data folder, which only its owner can reach. A command is a JSON
// list `[event, fields]`; the answer is the number of games that the message was sent to.
import { once } from 'node:events';
import { chmodSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { connect } from 'node:net';
import { text } from 'node:stream/consumers';

import { controlSocket } from './folder.js';
import { parse } from './json.js';

export async function listenForCommands(server) {
  const control = createServer(async (request, response) => {
    try {
      const [event, fields] = parse(await text(request));
      for (const session of server.sessions) session.send(event, fields);
      response.end(String(server.sessions.size));
    } catch (error) {
      response.writeHead(400).end(error.message);
    }
  });
  const path = controlSocket(server.folder);
  rmSync(path, { force: true }); // left by an earlier run
  await once(control.listen(path), 'listening');
  chmodSync(path, 0o600);
}

// Whether a running stand-in uses this data folder.
export async function isServing(folder) {
  const socket = connect(controlSocket(folder));
  try {
    await once(socket, 'connect');
    return true;
  } catch {
    return false;
  } finally {
    socket.destroy();
  }
}
