// What the server decides about the shop: the order of its packs, and one pushed offer a day. To see any offer at once:
//
//   tools/server/push notify_message '{"message": "Half price!", "url": "30,50,7"}'
import { now } from '../clock.js';

// Each offer: the notice's action code, and its text.
const OFFERS = [
  ['29,10,7', 'Cards of Lance, with gems on top. Only today!'],
  ['26,2', 'A pack of gold counts double today.'],
  ['30,25,3', 'Bulwark is on sale, at level 60 from the start.'],
  ['28', 'Twice the tickets for the lucky wheel!'],
  ['25,2', 'A pack of gems counts double today.'],
  ['27', 'Gold every day, for ever.'],
  ['23', 'The VIP pack at its best price.'],
];

export function onLogin(session) {
  const order = [1, 2, 3, 4, 5, 6];
  session.send('shop', { ordersGold: order, ordersGem: order, promotionsGold: [], promotionsGem: [] });
}

export const requests = {
  // The game says that its home screen is open. A player's first day brings no offer.
  home_ok(session) {
    const today = new Date(now()).toDateString();
    const offers = (session.account.offers ??= { day: today, pushed: 0 });
    if (offers.day === today) return;
    const [url, message] = OFFERS[offers.pushed % OFFERS.length];
    offers.day = today;
    offers.pushed += 1;
    session.send('notify_message', { id: offers.pushed, url, message, urlImage: '', type: 0, promotionItems: [] });
  },
};
