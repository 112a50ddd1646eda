// The mega tournament: its days and tickets, the track of rewards, and rivals who get better with every win.
import { chooseBot, drawRun, usualPace, withPace } from '../bots.js';
import { DAY, HOUR, MINUTE, SECOND, now, secondsUntil } from '../clock.js';
import { PLAY_SECONDS } from '../match_room.js';
import { ratingOf } from '../ranks.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { ticketSet } from '../tickets.js';
import { matchKinds } from './matches.js';

const TOURNAMENT = 1;
const CANT_ENTER = 4;
const WAS_END = 31;
const REWARD_NOT_EXIST = 32;
const REWARD_RECEIVED = 33;

const LENGTH = 3 * DAY;
const PAUSE = HOUR;
const MAX_TICKETS = 5;
const REFILL = 10 * MINUTE;
const SALES = [
  { ticket: 1, gem: 20 },
  { ticket: 5, gem: 80 },
];
const UNLOCK_PRICE = 300;

// The pace of a good pilot with a full loadout, which `tools/duels machine --kind tournament` measures.
const PAR = 75;
// A rival flies at this share of the player's own pace: at first, and at the end of the track.
const EASIEST = 0.7;
const HARDEST = 1.1;

// Rewards by the game's keys. The whole free line is worth about a world of the campaign (tools/balance/worlds.md).
const gold = (value) => ({ key: 1, value });
const gems = (value) => ({ key: 2, value });
const shipCards = (value) => ({ key: 9, value });
const box = (size) => ({ key: 32 + size, value: 1 });
const TRACK = [
  { win: 1, free: gold(1000), bonus: gold(4000) },
  { win: 2, free: gems(30), bonus: box(1) },
  { win: 3, free: box(1) },
  { win: 5, free: gold(4000), bonus: gems(60) },
  { win: 7, free: shipCards(10), bonus: gold(16000) },
  { win: 9, free: gems(90), bonus: box(2) },
  { win: 12, free: gold(10000), bonus: shipCards(25) },
  { win: 15, free: box(2) },
  { win: 18, free: gems(200), bonus: gold(40000) },
  { win: 22, free: gold(25000), bonus: box(3) },
  { win: 26, free: box(3), bonus: gems(400) },
  { win: 30, free: box(4), bonus: box(4) },
];

// An account's first tournament begins when somebody first asks for it. Each has the pause behind it.
function tournamentOf(account) {
  const last = account.tournament;
  const passed = last ? Math.floor((now() - last.start) / (LENGTH + PAUSE)) : 0;
  if (last && passed < 1) return last;
  account.tournament = {
    ...last, // tickets and pace
    start: last ? last.start + passed * (LENGTH + PAUSE) : now(),
    win: 0,
    lose: 0,
    unlocked: false,
    claimed: { free: [], bonus: [] },
  };
  return account.tournament;
}

const isRunning = ({ start }) => now() < start + LENGTH;
const times = ({ start }) => ({
  startTimeRemain: isRunning({ start }) ? 0 : secondsUntil(start + LENGTH + PAUSE),
  endTimeRemain: secondsUntil(start + LENGTH),
});

// Bought tickets are kept apart from those that return by themselves, and are spent first.
const tickets = ticketSet(MAX_TICKETS, REFILL);
const ticketsOf = ({ fullAt, bought = 0 }) => tickets.left(fullAt) + bought;

// The player's state as the game keeps it.
function info(account) {
  const tournament = tournamentOf(account);
  const { win, lose, unlocked, claimed, fullAt } = tournament;
  const next = TRACK.find((step) => step.win > win);
  return {
    id: tournament.start,
    code: 'mega',
    ticket: ticketsOf(tournament),
    maxTicket: MAX_TICKETS,
    win,
    lose,
    unlocked,
    unlockBonusGem: UNLOCK_PRICE,
    nextRewardIn: next ? next.win - win : 0,
    gainDuration: REFILL / SECOND,
    refillRemain: tickets.untilNext(fullAt),
    ...times(tournament),
    rewards: TRACK.filter((step) => step.win <= win).map((step) => ({
      ...step,
      rewarded: claimed.free.includes(step.win),
      bonusRewarded: claimed.bonus.includes(step.win),
    })),
  };
}

const state = (account) => ({ info: info(account), ticketSales: SALES, configRewards: TRACK, top10Reward: gems(500) });

matchKinds[TOURNAMENT] = {
  rating: 'tournament',

  refuse({ account }) {
    const tournament = tournamentOf(account);
    const reason = !isRunning(tournament)
      ? 'The tournament has not started yet.'
      : !ticketsOf(tournament) && 'You need a ticket.';
    return reason ? { status: CANT_ENTER, message: reason, bet: 0, type: TOURNAMENT } : undefined;
  },

  rivalOf(account) {
    const { win, paces } = tournamentOf(account);
    const { bot } = chooseBot([...seededPlayers.values()], 'tournament', ratingOf(account, 'tournament'));
    const share = EASIEST + (HARDEST - EASIEST) * Math.min(1, win / TRACK.at(-1).win);
    return { account: bot, run: drawRun(share * usualPace(paces, PAR), PLAY_SECONDS) };
  },

  onStart({ account }) {
    const tournament = tournamentOf(account);
    if (tournament.bought) tournament.bought -= 1;
    else tournament.fullAt = tickets.spend(tournament.fullAt);
  },

  onEnd(server, { account, run }, result, pace) {
    if (run) return undefined;
    const tournament = tournamentOf(account);
    if (result) tournament[result > 0 ? 'win' : 'lose'] += 1;
    tournament.paces = withPace(tournament.paces, pace);
    return { tournamentInfo: info(account) };
  },
};

export const requests = {
  // What the hub shows.
  mega_tournament({ account }) {
    const tournament = tournamentOf(account);
    const { claimed, unlocked } = tournament;
    return {
      tournament: {
        id: tournament.start,
        code: 'mega',
        ticket: ticketsOf(tournament),
        countRewarded: claimed.free.length + claimed.bonus.length,
        totalReward: TRACK.length + (unlocked ? TRACK.filter(({ bonus }) => bonus).length : 0),
        ...times(tournament),
      },
    };
  },

  mega_tournament_info: ({ account }) => state(account),

  // The game takes the gems when the state comes back with the pack.
  mega_tournament_buy_ticket(session, { ticket }) {
    const { account } = session;
    const pack = SALES.find((sale) => sale.ticket === ticket);
    if (!pack) return void session.send('mega_tournament_info', { status: ERROR });
    const tournament = tournamentOf(account);
    tournament.bought = (tournament.bought ?? 0) + pack.ticket;
    session.send('mega_tournament_info', { ...state(account), ticketBought: pack });
  },

  mega_tournament_claim({ account }, { key, bonus }) {
    const { win, unlocked, claimed } = tournamentOf(account);
    const line = bonus ? 'bonus' : 'free';
    const step = TRACK.find((each) => each.win === key);
    const exists = step?.[line] && step.win <= win && (unlocked || !bonus);
    if (!exists) return { status: REWARD_NOT_EXIST, key, bonus };
    if (claimed[line].includes(key)) return { status: REWARD_RECEIVED, key, bonus };
    claimed[line].push(key);
    return { key, bonus };
  },

  mega_tournament_unlock_bonus({ account }) {
    const tournament = tournamentOf(account);
    if (!isRunning(tournament)) return { status: WAS_END };
    if (tournament.unlocked) return { status: ERROR };
    tournament.unlocked = true;
    return {};
  },
};
