// Pages that stand for the game's own page and those on social networks.

const NOTE = 'This page stands for the real one. Go back to the game.';

const pageOf = (network) => (server, origin, path) => {
  const name = decodeURIComponent(path ?? '').replace(/[^\w./ -]/g, '');
  return {
    type: 'text/html; charset=utf-8',
    body: `<!doctype html><title>${network}</title>
<body style="background:#0b1022;color:#f2f7ff;font:24px sans-serif;text-align:center;padding-top:20vh">
<h1>${network}</h1><p>${name}</p><p style="color:#4df0ac">${NOTE}</p>`,
  };
};

export const pages = {
  '/game/*': pageOf('Tormek Vashu'),
  '/facebook/*': pageOf('Facebook'),
  '/instagram/*': pageOf('Instagram'),
  '/twitter/*': pageOf('Twitter'),
};
