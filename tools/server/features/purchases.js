// Purchase reports, which have no reply. All other reports ("log_ads", "end_level" ...) are only traced.
import { isCount, isText } from '../checks.js';
import { now } from '../clock.js';

const LONGEST = 200; // of each text in a report
const REPORTS_KEPT = 200; // of an account

export const requests = {
  // The game may send a report again after a lost connection, so each transaction counts once. The store's purchase
  // token is not kept.
  buy_iap({ server, account }, { transactionID, productID, price, currencyCode, vipPoint }) {
    const texts = [transactionID, productID, price, currencyCode];
    if (!texts.every((text) => isText(text, LONGEST)) || !isCount(vipPoint)) return;
    const counted = ({ purchases = [] }) => purchases.some((purchase) => purchase.transactionID === transactionID);
    if (server.accounts.find(counted)) return;
    const purchase = { transactionID, productID, price, currencyCode, vipPoint, time: now() };
    account.purchases = [...(account.purchases ?? []), purchase].slice(-REPORTS_KEPT);
  },
};
