// The look-up of a player by code. An unknown code is a success without a player.
import { playerRecord } from '../player.js';

export const requests = {
  player_info({ server }, { code }) {
    const player = server.accounts.withCode(code);
    return player ? { player: playerRecord(server, player) } : {};
  },
};
