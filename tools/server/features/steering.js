// The settings that the server sends after each log-in. What they leave out keeps the game's own default.
import { seasonLeft } from '../seasons.js';
import { INDEX_PATH } from './data_set.js';
import { BETS } from './duels.js';

export function onLogin(session) {
  session.send('client_config', {
    assetBundleUrl: session.origin + INDEX_PATH,
    turnOnPurchaseOneTime: 1, // each gold and gem pack counts double the first time
    pvpSessionEndTime: seasonLeft(),
    listGoldBet: BETS,
    listGoldBet2vs2: BETS,
  });
  session.send('version_config', { configs: [] }); // every feature is open
}
