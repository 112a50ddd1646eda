// The settings of Socket.IO that the servers for this machine share.
export const loopback = {
  path: '/tormek-vashu/',
  transports: ['websocket'],
  serveClient: false,
  // Only browsers send an origin. A web page that happens to be open on this machine has no business here.
  allowRequest: (request, decide) => decide(null, !request.headers.origin),
};
