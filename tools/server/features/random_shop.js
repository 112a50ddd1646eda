// The random card shop: six items for each player, drawn anew every eight hours, or for gems a few times in between.
// The game keeps the gems, and takes them when this server has agreed.
import { HOUR, now, secondsUntil } from '../clock.js';
import { randomBelow } from '../random.js';

const NOT_ENOUGH_RESET_QUOTA = 3;
const ITEM_NOT_IN_SHOP = 3;
const ITEM_SOLD_OUT = 4;

const ITEMS_SHOWN = 6;
const LIFETIME = 8 * HOUR;
const RESET_PRICES = [10, 20, 40];

// Each item: its id, its name as a gift, and the gems that one card costs.
const STOCK = [
  [9, 'AircraftGeneralCard', 8],
  [10, 'Aircraft1Card', 4],
  [11, 'Aircraft2Card', 5],
  [12, 'Aircraft3Card', 6],
  [13, 'Aircraft6Card', 8],
  [14, 'Aircraft7Card', 10],
  [24, 'Aircraft8Card', 10],
  [25, 'Aircraft9Card', 10],
  [15, 'DroneGeneralCard', 5],
  [16, 'Drone1Card', 3],
  [17, 'Drone2Card', 3],
  [18, 'Drone3Card', 4],
  [19, 'Drone4Card', 4],
  [20, 'Drone5Card', 5],
  [28, 'WingGeneralCard', 7],
  [29, 'Wing1Card', 5],
  [30, 'Wing2Card', 6],
];

// The first item of a draw is on sale, with more cards for the same price.
function drawItems() {
  const left = [...STOCK];
  return Array.from({ length: ITEMS_SHOWN }, (_, place) => {
    const [[id, name, priceOfOne]] = left.splice(randomBelow(left.length), 1);
    const quantity = 5 * (1 + randomBelow(4));
    const sale = place === 0;
    const extraAmount = sale ? Math.ceil(quantity / 2) : 0;
    return { id, name, quantity, price: quantity * priceOfOne, extraAmount, sale, soldOut: false };
  });
}

function shopOf(account) {
  if (!account.randomShop || account.randomShop.end <= now()) {
    account.randomShop = { items: drawItems(), end: now() + LIFETIME, resets: 0 };
  }
  return account.randomShop;
}

const record = ({ items, end, resets }) => ({
  shopItems: items,
  resetPrice: RESET_PRICES[resets] ?? 0,
  timeToReset: secondsUntil(end),
  resetRemain: RESET_PRICES.length - resets,
});

export const requests = {
  my_random_shop: ({ account }) => ({ shop: record(shopOf(account)) }),

  random_shop_reset({ account }) {
    const shop = shopOf(account);
    if (shop.resets >= RESET_PRICES.length) return { status: NOT_ENOUGH_RESET_QUOTA };
    shop.resets += 1;
    shop.items = drawItems();
    return { shop: record(shop) };
  },

  random_shop_buy_item({ account }, { itemId }) {
    const shop = shopOf(account);
    const item = shop.items.find(({ id }) => id === itemId);
    if (!item) return { status: ITEM_NOT_IN_SHOP, itemId };
    if (item.soldOut) return { status: ITEM_SOLD_OUT, itemId };
    item.soldOut = true;
    return { itemId, randomShop: record(shop) };
  },
};
