// Gift codes. Each account can redeem each code once; letter case doesn't matter.

const GIFTCODE_WAS_USED = 36;
const GIFTCODE_WAS_NOT_FOUND = 37;

// An item's id is one of the game's reward keys (game/state/tormek_mail.h).
const item = (id, name, value) => ({ id, item: name, value });

const CODES = new Map([
  ['WELCOME', { desc: 'A start for new pilots', items: [item(1, 'Gold', 5000), item(2, 'Gem', 50), item(5, 'Life', 2)] }],
  ['SPINTOWIN', { desc: 'Tickets for the lucky wheel', items: [item(22, 'Ticket', 3)] }],
  ['WINGMATE', { desc: 'A wingman and its cards', items: [item(7, 'Wingman', 1), item(17, 'Drone2Card', 10), item(15, 'DroneGeneralCard', 5), item(31, 'Energy', 20)] }],
]);

export const requests = {
  giftcode({ account }, { giftcode, action }) {
    const code = String(giftcode).toUpperCase();
    if (!CODES.has(code)) return { status: GIFTCODE_WAS_NOT_FOUND, action };
    if (account.giftCodes?.includes(code)) return { status: GIFTCODE_WAS_USED, action };
    (account.giftCodes ??= []).push(code);
    return { action, data: { code, ...CODES.get(code) } };
  },
};
