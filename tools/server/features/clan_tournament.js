// The tournament of a clan. It begins when a member first looks at it, and its members' deeds bring glory, which opens
// chests. After its end every member who is online can claim the best one. The next tournament begins soon after they
// all have, or where no chest was won, and at the latest some minutes after the first claim.
import { clanOf, clanRecord, playersOnline, publish, roster } from '../clans.js';
import { MINUTE, now, secondsUntil } from '../clock.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';

const CLAN_NOT_EXIST = 10;
const DURATION = 10 * MINUTE;
const REST = MINUTE;
const TIME_TO_CLAIM = 10 * MINUTE; // after the first claim, for the others who are there

// The thresholds are those at which the game's three pictures light up.
const CHESTS = [
  { name: 'gold', glory: 100, gold: 5000, gem: 10, universalCard: 5 },
  { name: 'diamond', glory: 200, gold: 7000, gem: 15, universalCard: 7 },
  { name: 'meteor', glory: 300, gold: 10000, gem: 20, universalCard: 10 },
];
// In the order in which the game names them.
const TASKS = [
  { id: 1, task: 'wins', max: 5, gloryPoint: 60 },
  { id: 2, task: 'goldBoxes', max: 10, gloryPoint: 60 },
  { id: 3, task: 'requests', max: 2, gloryPoint: 30 },
  { id: 4, task: 'donations', max: 10, gloryPoint: 60 },
];
const MATES_GLORY = CHESTS[0].glory; // what the seeded members earn together

const alarms = new Map(); // by the clan's id: the time at which its members will hear of a change

// The clan's tournament as it stands now.
function tournamentOf(server, clan) {
  const last = clan.tournament;
  if (!last || (last.next && last.next <= now()))
    clan.tournament = { start: now(), end: now() + DURATION, counts: {}, glory: {}, claimed: [] };
  const running = clan.tournament;
  const mates = clan.members.filter(({ code }) => seededPlayers.has(code));
  const earned = Math.floor(MATES_GLORY * Math.min(1, (now() - running.start) / (DURATION - MINUTE)));
  mates.forEach(({ code }, k) => (running.glory[code] = Math.floor((earned + k) / mates.length)));
  publish(server, clan);
  const isSettled =
    !chestOf(server, clan) || playersOnline(server, clan).every(({ code }) => running.claimed.includes(code));
  if (now() >= running.end && (isSettled || running.claimed.length))
    running.next = Math.min(running.next ?? Infinity, now() + (isSettled ? REST : TIME_TO_CLAIM));
  wakeAt(server, clan, now() < running.end ? running.end : running.next);
  return running;
}

function wakeAt(server, clan, time) {
  if (!time || alarms.get(clan.id) === time) return;
  alarms.set(clan.id, time);
  server.after(time - now(), () => tellMembers(server, clan));
}

function tellMembers(server, clan) {
  for (const player of playersOnline(server, clan)) server.send(player.code, 'clan_tournament_info', info(server, player));
}

function chestOf(server, clan) {
  const { scoreTournament } = clanRecord(server, clan);
  return CHESTS.findLast(({ glory }) => scoreTournament >= glory);
}

// Counts a deed of the player: one of the tasks above.
export function countDeed(server, player, task, count = 1) {
  const clan = clanOf(server, player);
  if (!clan) return;
  const { counts, glory, end } = tournamentOf(server, clan);
  const { max, gloryPoint } = TASKS.find((each) => each.task === task);
  const before = counts[task] ?? 0;
  if (now() >= end || before >= max) return;
  counts[task] = Math.min(max, before + count);
  if (counts[task] === max) glory[player.code] = (glory[player.code] ?? 0) + gloryPoint;
  publish(server, clan);
}

function info(server, player) {
  const clan = clanOf(server, player);
  if (!clan) return { status: CLAN_NOT_EXIST };
  const { end, next, counts, claimed } = tournamentOf(server, clan);
  const endTournament = now() >= end;
  const chest = chestOf(server, clan);
  const items = TASKS.map(({ id, task, max, gloryPoint }) => ({ id, max, current: counts[task] ?? 0, gloryPoint }));
  return {
    remainTime: endTournament ? secondsUntil(next ?? now()) : secondsUntil(end),
    endTournament,
    rewarded: claimed.includes(player.code),
    canReward: endTournament && !!chest,
    achievement: { items },
    chests: CHESTS,
    clanInfo: { ...clanRecord(server, clan), members: roster(server, clan) },
    chest: endTournament ? chest : undefined,
  };
}

export const requests = {
  clan_tournament_info: ({ server, account }) => info(server, account),

  // Without `reward` it only asks what the chest holds.
  clan_tournament_claim({ server, account }, { reward }) {
    const clan = clanOf(server, account);
    if (!clan) return { status: CLAN_NOT_EXIST, reward };
    const tournament = tournamentOf(server, clan);
    const chest = chestOf(server, clan);
    if (now() < tournament.end || !chest || tournament.claimed.includes(account.code)) return { status: ERROR, reward };
    if (!reward) return { chest, reward };
    tournament.claimed.push(account.code);
    tellMembers(server, clan); // when the next one begins
    return { chest, reward };
  },

  open_lucky_box_gold_x10({ server, account }) {
    countDeed(server, account, 'goldBoxes', 10);
  },
};
