// The settings of Socket.IO for the servers that serve games on this machine.
export const loopback = {
  path: '/tormek-vashu/',
  transports: ['websocket'],
  serveClient: false,
  // The game pauses while its window has no focus, as it does while somebody types a command for it.
  pingTimeout: 30 * 60 * 1000,
  // Only browsers send an origin. A web page that happens to be open on this machine has no business here.
  allowRequest: (request, decide) => decide(null, !request.headers.origin),
};
