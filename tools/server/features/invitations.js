// Who asks whom to a match. A search is offered to the other games that are at home or on the map, and players can ask
// each other directly. Every few minutes a seeded player does one or the other.
import { pilotOf, stakeOf } from '../checks.js';
import { MINUTE, SECOND } from '../clock.js';
import { levelOf, playerRecord } from '../player.js';
import { pick, randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { BETS } from './duels.js';
import { isSearching, matchKinds, openMatch, roomOf } from './matches.js';
import { DUEL_HUB, DUEL_RESULT, HOME, MAP, PAIRS_LOBBY, TOURNAMENT as TOURNAMENT_HUB } from './scenes.js';

const [DUEL, TOURNAMENT] = [0, 1];
const LEVEL = 6; // to be completed before matches open
export const ACCEPT = 0;
const [FLAG_ON, FLAG_OFF] = [0, 1];

const isSeeded = ({ code }) => seededPlayers.has(code);

// ---- who can be asked

// The two lobbies lie on the home screen, which isn't reported again when they close.
const IDLE = [HOME, MAP, PAIRS_LOBBY, TOURNAMENT_HUB];
const MENUS = [...IDLE, DUEL_HUB, DUEL_RESULT];
const isIn = (scenes, session) => scenes.includes(session.scene ?? HOME);
const isFree = (session) => !isSearching(session) && !roomOf(session) && !kinds().some((kind) => kind.isBusy?.(session));

// The games whose players see an offer.
export const idleSessions = (server) =>
  [...server.sessions].filter((session) => session.account && isIn(IDLE, session) && isFree(session));

// The game doesn't check this when an offer or an invitation arrives.
export const canPlay = ({ progress }, level, bet) =>
  levelOf(progress) >= level && !!progress?.name && bet <= (progress.gold ?? 0);

const canFly = (account, type, bet) =>
  canPlay(account, LEVEL, bet) && !matchKinds[type].refuse({ account }, { goldBet: bet });

const canAnswer = (server, account) =>
  isSeeded(account) ||
  [...server.sessions].some(
    (session) => session.account === account && isIn(MENUS, session) && isFree(session),
  );

// ---- offers to everybody

const [RIVAL_BUSY, DENIED_SUCCESS, ACCEPT_SUCCESS] = [2, 4, 5];
const offers = new Map(); // by token: { player, type, codes }, with the codes of those who have heard of it

function tell(server, token, flag) {
  const { player, type, codes } = offers.get(token);
  const fields = { token, player: playerRecord(server, player.account), flag, gold: player.bet, type };
  for (const code of codes) server.send(code, 'opponent_finding_notify', fields);
}

function offer(server, token, { player, type }, sessions) {
  const accounts = sessions.map(({ account }) => account).filter((account) => account !== player.account);
  const codes = accounts.filter((account) => canFly(account, type, player.bet)).map(({ code }) => code);
  offers.set(token, { player, type, codes });
  tell(server, token, FLAG_ON);
}

function withdraw(server, token) {
  if (offers.has(token)) tell(server, token, FLAG_OFF);
  offers.delete(token);
}

export function onSearch(server, search) {
  const token = `search-${search.player.account.code}`;
  if (search.isOver) withdraw(server, token);
  else offer(server, token, search, idleSessions(server));
}

function take(server, token, player) {
  const found = offers.get(token);
  if (!found?.codes.includes(player.account.code) || !canFly(player.account, found.type, found.player.bet)) return false;
  found.codes = found.codes.filter((code) => code !== player.account.code); // the withdrawal is for the others
  withdraw(server, token);
  openMatch(server, found.type, [found.player, { ...player, bet: found.player.bet }]);
  return true;
}

// ---- invitations from one player to another

const [INVITING, INVITED, OFFLINE, BUSY, DUPLICATE, TIMEOUT] = [2, 3, 5, 6, 8, 9];
const [ANSWER_OFFLINE, ANSWER_BUSY, ANSWER_LATE, DENIED] = [3, 4, 6, 7];
const WAIT_SECONDS = 30;
const SEEDED_THINK = 2 * SECOND;

// A seeded friend flies like any other rival of the player.
const seat = (player, rival) =>
  isSeeded(player.account) ? { ...matchKinds[DUEL].rivalOf(rival.account), account: player.account } : player;

// By the event of the invitation:
// answer                      the event of the answer, which both hear
// open(server, players, bet)  brings the two together; each is { account, spaceship, waves }
// canPlay(account, bet)       whether a seeded player may ask this one
// isBusy(session)             whether the player searches or flies
// endsForBoth                 the invited game hears, too, that the time is up
export const invitationKinds = {
  pvp_invite: {
    answer: 'pvp_invite_confirm',
    open(server, [one, other]) {
      openMatch(
        server,
        DUEL,
        [seat(one, other), seat(other, one)].map((player) => ({ ...player, bet: 0 })),
      );
    },
    canPlay: (account) => canFly(account, DUEL, 0),
  },
};
const kinds = () => Object.values(invitationKinds);

const invitations = new Set(); // { event, from, to, bet, stop }; `from` is { account, spaceship, waves }

function end(invitation) {
  invitation.stop();
  invitations.delete(invitation);
}

function invite(server, event, from, to, bet) {
  const invitation = { event, from, to, bet };
  invitations.add(invitation);
  const player = playerRecord(server, from.account);
  server.send(to.code, event, { status: INVITED, timeout: WAIT_SECONDS, player, goldBet: bet });
  const answer = () => {
    end(invitation);
    if (isSeeded(to)) return void accept(server, invitation, { account: to, spaceship: 1 });
    server.send(from.account.code, event, { status: TIMEOUT, player: playerRecord(server, to) });
    if (invitationKinds[event].endsForBoth) server.send(to.code, event, { status: TIMEOUT, player });
  };
  invitation.stop = server.after(isSeeded(to) ? SEEDED_THINK : WAIT_SECONDS * SECOND, answer);
}

// Returns the answer for the one who accepts.
function accept(server, { event, from, bet }, friend) {
  const { answer, open } = invitationKinds[event];
  if (!server.isOnline(from.account)) return { status: ANSWER_OFFLINE };
  if (!canAnswer(server, from.account)) return { status: ANSWER_BUSY };
  server.send(from.account.code, answer, { player: playerRecord(server, friend.account) });
  open(server, [from, friend], bet);
  return { player: playerRecord(server, from.account) };
}

// Answers the request to invite somebody.
export function ask(event, { server, account }, request) {
  const to = server.accounts.withCode(request.code);
  const isKnown = [...invitations].some((each) => each.from.account === account && each.to === to);
  if (!to || !server.isOnline(to)) return { status: OFFLINE };
  if (isKnown) return { status: DUPLICATE };
  if (to === account || !canAnswer(server, to)) return { status: BUSY };
  invite(server, event, pilotOf(account, request), to, stakeOf(request));
  return { status: INVITING, timeout: WAIT_SECONDS };
}

// Answers the request that accepts or refuses such an invitation.
export function answer(event, { server, account }, request) {
  const invitation = [...invitations].find(
    (each) => each.event === event && each.from.account.code === request.code && each.to === account,
  );
  const accepts = request.confirm === ACCEPT;
  if (!invitation) return accepts ? { status: ANSWER_LATE } : undefined;
  end(invitation);
  if (accepts) return accept(server, invitation, pilotOf(account, request));
  const refusal = { status: DENIED, player: playerRecord(server, account) };
  return void server.send(request.code, invitationKinds[event].answer, refusal);
}

export const requests = {
  confirm_opponent_finding_notify({ server, account }, request) {
    const { token, type, confirm } = request;
    if (confirm !== ACCEPT) return { status: DENIED_SUCCESS, type };
    return { status: take(server, token, pilotOf(account, request)) ? ACCEPT_SUCCESS : RIVAL_BUSY, type };
  },
  pvp_invite: (session, request) => ask('pvp_invite', session, request),
  pvp_invite_confirm: (session, request) => answer('pvp_invite', session, request),
};

// ---- seeded players who want a match

const BETWEEN_VISITS = 3 * MINUTE;
const OFFERED_FOR = MINUTE;

function offerMatch(server, session, type, bet) {
  if (!matchKinds[type] || !canFly(session.account, type, bet)) return false;
  const token = `bot-${session.account.code}`;
  offer(server, token, { player: { bet, ...matchKinds[type].rivalOf(session.account) }, type }, [session]);
  server.after(OFFERED_FOR, () => withdraw(server, token));
  return true;
}

export function inviteAsFriend(server, { account }, event, bet) {
  const friends = (account.friends ?? []).map((code) => seededPlayers.get(code)).filter((friend) => friend?.online);
  if (!friends.length || !invitationKinds[event].canPlay(account, bet)) return false;
  invite(server, event, { account: pick(friends), spaceship: 1 }, account, bet);
  return true;
}

// Each returns whether it could ask.
export const visits = [
  (server, session, bet) => offerMatch(server, session, DUEL, bet),
  (server, session) => offerMatch(server, session, TOURNAMENT, 0),
  (server, session) => inviteAsFriend(server, session, 'pvp_invite', 0),
];

function visit(session) {
  const { server, account } = session;
  if (!server.sessions.has(session)) return;
  if (idleSessions(server).includes(session)) {
    const stakes = BETS.filter((bet) => bet * 4 <= (account.progress?.gold ?? 0));
    const first = randomBelow(visits.length);
    const inTurn = [...visits.slice(first), ...visits.slice(0, first)];
    inTurn.some((tryTo) => tryTo(server, session, pick(stakes) ?? BETS[0]));
  }
  server.after(BETWEEN_VISITS, () => visit(session));
}

export function onLogin(session) {
  session.server.after(BETWEEN_VISITS, () => visit(session));
}
