// The mail of the players. It waits with the account until the game fetches it, which keeps it from then on.
import { isText } from '../checks.js';
import { clansOf } from '../clans.js';
import { now } from '../clock.js';
import { fitting } from '../json.js';
import { playerRecord } from '../player.js';
import { seededPlayers } from '../seeded_players.js';

// What a mail's button does, and the keys of some rewards; game/state/tormek_mail.h has them all.
const NOTHING = -1;
const GO_URL = 1;
const GO_SHOP = 2;
const CLAIM = 3;
export const CLAN_INFO = 5;
const GOLD = 1;
const GEMS = 2;
const LIVES = 5;
const TICKETS = 22;
const ENERGY = 31;
const LONGEST_FEEDBACK = 5000;
const INVITING_CLAN = 'Vega Guard'; // its master writes to every new player

// Puts a mail into the player's box. Its members are those of the game's record, but `from` is the code of the player
// who sends it; without it the mail comes from the system. A player's mail isn't repeated while it waits, since a game
// can't take an endless list. No mail may carry a box of cards, which the game can't open.
export function addMail(server, account, mail) {
  const isSame = ({ from, message }) => from && from === mail.from && message === mail.message;
  if (account.mails?.some(isSame)) return;
  account.mailsSent = (account.mailsSent ?? 0) + 1;
  const id = `${account.code}-${account.mailsSent}`;
  account.mails = [{ id, eventTime: now(), url: '', items: [], ...mail }, ...(account.mails ?? [])];
  server.send(account.code, 'new_mail_notify');
}

const welcome = (origin) => [
  {
    message: 'Would you like more cards? Open the daily chests, and ask your clan!',
    action: GO_SHOP,
    items: [{ key: GEMS, value: 10 }],
  },
  {
    message: 'The log of our last flight is online. Have a look, and there is a small reward in it for you.',
    url: `${origin}/flight_log`,
    action: GO_URL,
    items: [{ key: TICKETS, value: 1 }],
  },
  {
    message: 'Hello pilot! We saw you fly, and we like your style. Would you like to join our clan?',
    action: CLAN_INFO,
    from: [...seededPlayers.values()].find(({ playerClan }) => playerClan?.name === INVITING_CLAN).code,
  },
  {
    message:
      'Dear pilots, the gate to the outer worlds has been repaired.\n\nLast week’s storm had bent two of its ' +
      'rings, and our engineers worked day and night. While you wait for your turn, please keep your distance, switch ' +
      'your guns off, and let the freighters pass first. They carry the parts for the third ring, without which the ' +
      'way home stays closed.\n\nThank you for your patience, and fly safely!',
    action: NOTHING,
  },
  {
    message: 'Welcome to Tormek Vashu! Here is something for the first days.',
    action: CLAIM,
    items: [
      { key: GOLD, value: 5000 },
      { key: GEMS, value: 50 },
      { key: ENERGY, value: 10 },
      { key: LIVES, value: 2 },
    ],
  },
];

export function onLogin(session) {
  const { server, account } = session;
  if (!account.mails) {
    for (const mail of welcome(session.origin)) addMail(server, account, mail);
    clansOf(server)
      .find(({ name }) => name === INVITING_CLAN)
      .invited.push(account.code);
  }
  session.send('new_mail_num', { numMail: account.mails.length });
}

export const requests = {
  // Mails for which the reply has no room wait for the next request.
  tormek_mail({ server, account }) {
    const listMailbox = fitting(
      account.mails.map(({ from, ...mail }) =>
        from ? { ...mail, player: playerRecord(server, server.accounts.withCode(from)) } : mail,
      ),
    );
    const sent = new Set(listMailbox.map(({ id }) => id));
    account.mails = account.mails.filter(({ id }) => !sent.has(id));
    if (account.mails.length) server.send(account.code, 'new_mail_num', { numMail: account.mails.length });
    return { listMailbox, type: 0 };
  },

  // On the error output, since ./play reads the other one. Control characters could change the terminal.
  feedback_to_system({ account }, { content }) {
    if (!isText(content, LONGEST_FEEDBACK)) return;
    console.error(`The player ${account.code} writes: ${content.replace(/\p{Cc}+/gu, ' ')}`);
  },
};

export const pages = {
  '/flight_log': () => ({
    type: 'text/html; charset=utf-8',
    body: `<!doctype html><title>Flight log</title>
<body style="margin: 10vh auto; max-width: 30em; font: 18px sans-serif; background: #070b1a; color: #f2f7ff">
<h1>Flight log</h1><p>All quiet beyond the gate. Return to the game for your reward.</p>`,
  }),
};
