// Matches of two against two: the search, the room, the rematch and the season.
import { pilotOf, stakeOf } from '../checks.js';
import { SECOND } from '../clock.js';
import { END } from '../pair_room.js';
import { claimRewards, rewardsOf, seasonInfo } from '../pair_season.js';
import { invite, lastRoomOf, leave, playedRooms, roomOf, search } from '../pairs.js';
import { randomBelow } from '../random.js';
import { ERROR } from '../session.js';
import { PAIRS_LOBBY } from './scenes.js';

const DUPLICATE = 2;
const [NO_REMATCH, REMATCH] = [0, 1];

// What others can watch, see live_scores.js.
export const liveRooms = (type) => (type === 2 ? playedRooms() : []);

// A rematch brings the same waves in another order. The plan is text of the game: { miniDatas: [...] }.
function shuffled({ waveCacheIndex, waveCacheData }) {
  if (waveCacheIndex === -1) return undefined;
  const plan = JSON.parse(waveCacheData);
  const indices = {};
  for (const { difficulty, index } of plan.miniDatas) (indices[difficulty] ??= []).push(index);
  for (const wave of plan.miniDatas) {
    const left = indices[wave.difficulty];
    [wave.index] = left.splice(randomBelow(left.length), 1);
  }
  return { waveCacheIndex, waveCacheData: JSON.stringify(plan) };
}

function rematch(server, room, account, type) {
  if (!room.rematch(account, type)) return;
  const codes = [account, room.partnerOf(room.playerOf(account)).account].map(({ code }) => code);
  for (const code of codes) server.send(code, 'coop_pvp_matching');
  invite(server, codes, room.bet, shuffled(room.waves));
}

export const requests = {
  coop_pvp_matching({ server, account }, request) {
    const bet = stakeOf(request);
    if (bet > (account.progress?.gold ?? 0)) return { status: ERROR, message: 'Not enough gold' };
    if (roomOf(account)) return { status: DUPLICATE, message: 'You are already searching.' };
    search(server, [pilotOf(account, request)], bet);
    return {};
  },

  coop_pvp_stop_matching({ server, account }) {
    leave(server, account);
    return {};
  },

  coop_pvp_player_ready({ account }) {
    roomOf(account)?.ready(account);
    return {};
  },
  coop_pvp_player_died: ({ account }) => void roomOf(account)?.died(account),
  coop_pvp_player_out: ({ server, account }) => void leave(server, account),

  coop_pvp_rematch({ server, account }, { type }) {
    const room = lastRoomOf(account);
    if (room?.state !== END || ![NO_REMATCH, REMATCH].includes(type)) return;
    const partner = room.partnerOf(room.playerOf(account));
    rematch(server, room, account, type);
    if (type !== REMATCH || !partner.isSeeded) return;
    server.after((1 + randomBelow(3)) * SECOND, () => rematch(server, room, partner.account, REMATCH));
  },

  coop_pvp_tournament_info: ({ account }) => ({ info: seasonInfo(account) }),
  coop_pvp_season_rewarded_claim: ({ account }) => (claimRewards(account) ? {} : { status: ERROR }),
};

export function onScene({ scene, account, server }) {
  if (scene !== PAIRS_LOBBY) return;
  const items = rewardsOf(account);
  if (items.length) server.send(account.code, 'coop_pvp_season_rewarded_info', { items });
}

export function onDisconnect({ server, account }) {
  if (!account || server.isOnline(account)) return;
  const room = lastRoomOf(account);
  if (room?.state === END) room.rematch(account, NO_REMATCH);
  leave(server, account);
}
