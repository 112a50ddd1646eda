// The shop for clan medals: nine items for each player, drawn anew every ten minutes, or for medals three times in
// between.
import { MINUTE, now, secondsUntil } from '../clock.js';
import { randomBelow } from '../random.js';

const NOT_ENOUGH_MEDAL = 2;
const NOT_ENOUGH_RESET_QUOTA = 3;
const ITEM_NOT_IN_SHOP = 3;
const ITEM_SOLD_OUT = 4;

const ITEMS_SHOWN = 9;
const LIFETIME = 10 * MINUTE;
const RESET_PRICES = [20, 40, 80];

// The ids 1 to 40 are five sizes of each of these, with the medals that one piece costs.
const KINDS = [
  ['energy', 2],
  ['cards of wing 1', 6],
  ['cards of wing 2', 7],
  ['cards of wing 3', 10],
  ['cards of ship 1', 5],
  ['cards of ship 2', 6],
  ['cards of ship 3', 7],
  ['cards of ship 6', 8],
];
const QUANTITIES = [5, 10, 20, 30, 50];
const SIZES = QUANTITIES.length;

function makeItem(id) {
  const [kind, price] = KINDS[Math.floor((id - 1) / SIZES)];
  const quantity = QUANTITIES[(id - 1) % SIZES];
  return { id, name: kind, quantity, price: price * quantity, soldOut: false };
}

// Some of the smallest are always there, for a new member.
function drawItems() {
  const ids = KINDS.map((_, kind) => 1 + SIZES * kind);
  const drawn = new Set();
  while (drawn.size < 3) drawn.add(ids[randomBelow(ids.length)]);
  while (drawn.size < ITEMS_SHOWN) drawn.add(1 + randomBelow(SIZES * KINDS.length));
  return [...drawn].map(makeItem).sort((one, other) => one.price - other.price);
}

function shopOf(account) {
  if (!account.clanShop || account.clanShop.end <= now()) {
    account.clanShop = { items: drawItems(), end: now() + LIFETIME, resets: 0 };
  }
  return account.clanShop;
}

function record(account) {
  const { items, end, resets } = shopOf(account);
  return {
    shopItems: items,
    medal: account.medal ?? 0,
    resetPrice: RESET_PRICES[resets] ?? 0,
    timeToReset: secondsUntil(end),
    resetRemain: RESET_PRICES.length - resets,
  };
}

function pay(account, price) {
  if ((account.medal ?? 0) < price) return false;
  account.medal = (account.medal ?? 0) - price;
  return true;
}

export const requests = {
  my_shop: ({ account }) => ({ shop: record(account) }),

  shop_buy_item({ account }, { itemId }) {
    const item = shopOf(account).items.find(({ id }) => id === itemId);
    if (!item) return { status: ITEM_NOT_IN_SHOP, itemId };
    if (item.soldOut) return { status: ITEM_SOLD_OUT, itemId };
    if (!pay(account, item.price)) return { status: NOT_ENOUGH_MEDAL, itemId };
    item.soldOut = true;
    return { itemId, shop: record(account) };
  },

  shop_reset({ account }) {
    const shop = shopOf(account);
    if (shop.resets >= RESET_PRICES.length) return { status: NOT_ENOUGH_RESET_QUOTA };
    if (!pay(account, RESET_PRICES[shop.resets])) return { status: NOT_ENOUGH_MEDAL };
    shop.resets += 1;
    shop.items = drawItems();
    return { shop: record(account) };
  },
};
