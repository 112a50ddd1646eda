// Answers HTTP requests with the features' `pages`. A page's path may end in `*`, which stands for any text. A page is
// made by `page(server, origin, text)` and is a text, or `{ type, body }`.

const findPage = (features, path) => {
  for (const { pages = {} } of features) {
    if (Object.hasOwn(pages, path)) return [pages[path]];
    const folder = Object.keys(pages).find((name) => name.endsWith('*') && path.startsWith(name.slice(0, -1)));
    if (folder) return [pages[folder], path.slice(folder.length - 1)];
  }
  return [];
};

export function servePage(server, request, response) {
  const [path] = request.url.split('?');
  const [page, text] = findPage(server.features, path);
  if (!page) return response.writeHead(404).end();
  try {
    const made = page(server, `http://127.0.0.1:${request.socket.localPort}`, text);
    const { type, body } = made.type ? made : { type: 'text/plain; charset=utf-8', body: made };
    response.writeHead(200, { 'Content-Type': type }).end(body);
  } catch (error) {
    console.error(`${path} failed:`, error);
    response.writeHead(500).end();
  }
}
