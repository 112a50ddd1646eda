// Purchase reports, which have no reply. All other reports ("log_ads", "end_level" ...) are only traced.
import { now } from '../clock.js';

export const requests = {
  // The game may send a report again after a lost connection, so each transaction counts once. The store's purchase
  // token is not kept.
  buy_iap({ server, account }, { transactionID, productID, price, currencyCode, vipPoint }) {
    const counted = ({ purchases = [] }) => purchases.some((purchase) => purchase.transactionID === transactionID);
    if (server.accounts.find(counted)) return;
    (account.purchases ??= []).push({ transactionID, productID, price, currencyCode, vipPoint, time: now() });
  },
};
