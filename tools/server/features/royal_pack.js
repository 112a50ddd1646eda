// The royal pack, which the server holds for a player who has bought one of its products. It gives a free small gold box
// each day.
import { DAY, now, secondsUntil } from '../clock.js';
import { ERROR } from '../session.js';

const ACTIVE = 0;
const EXPIRE = 1;
const DAYS_OF_PRODUCT = new Map([
  ['inapp_royalpack', 30],
  ['royalty_membership_7_days', 7],
]);

const today = () => new Date(now()).toDateString();

// A purchase made while the pack is held adds its days.
function packEnd({ purchases = [] }) {
  return purchases
    .filter(({ productID }) => DAYS_OF_PRODUCT.has(productID))
    .reduce((end, { productID, time }) => Math.max(end, time) + DAYS_OF_PRODUCT.get(productID) * DAY, 0);
}

function record(account) {
  const timeRemain = secondsUntil(packEnd(account));
  const goldenChest = account.dayOfFreeBox === today();
  return { status: timeRemain > 0 ? ACTIVE : EXPIRE, timeRemain, gemDaily: false, goldenChest };
}

export const requests = {
  get_royalty_pack_info: ({ account }, { type }) => ({ type, auto: false, data: record(account) }),

  royalty_pack_open_chest({ account }) {
    const { status, goldenChest } = record(account);
    if (status !== ACTIVE || goldenChest) return { status: ERROR };
    account.dayOfFreeBox = today();
    return {};
  },
};
