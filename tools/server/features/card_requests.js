// Members of a clan ask for cards and give them to each other. A request is a line in the clan's room.
import { addScore, clanOf, savedGame } from '../clans.js';
import { DAY, MINUTE, SECOND, now, secondsUntil } from '../clock.js';
import { stringify } from '../json.js';
import { pick, randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { isInClanRoom, tellClanRoom } from './chat.js';
import { countDeed } from './clan_tournament.js';

const CARDS_ASKED = 5;
const PAUSE = 2 * MINUTE; // before a member may ask again
const MEDALS_EARNED = 10;
const SCORE_EARNED = 5;
const CARDS_A_DAY = 40;
const MATES_REQUESTS = 2; // of seeded members, kept open while the player is there
const LOGGED = 3;

// The keys of the cards, in the order of the lists in a saved game.
const CARD_KEYS = {
  listSpaceShipCard: [10, 11, 12, undefined, undefined, 13, 14, 24, 25, 38],
  listWingmanCard: [16, 17, 18, 19, 20, 32, 39],
  listWingCard: [29, 30, 37],
};

const [INSERT, UPDATE, DELETE] = [1, 2, 3];
const filling = new Set(); // the ids of the requests to which seeded members are giving

const requestsOf = (clan) => (clan.cardRequests ??= []);
const isOpen = ({ received }) => received < CARDS_ASKED;
const pauseEnd = ({ startTime }) => startTime + PAUSE;

// The time that remains is counted anew for each sending.
function lineOf(server, request) {
  const { id, code, cardType, received, donaters, startTime } = request;
  const { facebookId = '', progress } = server.accounts.withCode(code);
  const remainTime = secondsUntil(pauseEnd(request));
  const content = stringify({ cardType, maxCanReceive: CARDS_ASKED, remainTime, received, donaters, startTime });
  return { id, type: 0, code, name: progress?.name ?? '', facebookId, contentType: 1, content, time: startTime };
}

const notify = (server, request, action) =>
  tellClanRoom(server.accounts.withCode(request.code), 'donate_notify', {
    id: request.id,
    action,
    data: lineOf(server, request),
  });

// The requests that the clan's room shows: open ones, and the player's own until they may ask again.
export const requestLines = (server, account) =>
  requestsOf(clanOf(server, account))
    .filter((request) => isOpen(request) || (request.code === account.code && pauseEnd(request) > now()))
    .map((request) => lineOf(server, request));

function ask(server, clan, player, cardType) {
  clan.cardRequestsMade = (clan.cardRequestsMade ?? 0) + 1;
  const id = `cards-${clan.id}-${clan.cardRequestsMade}`;
  const request = { id, code: player.code, cardType, received: 0, donaters: [], startTime: now() };
  const earlier = requestsOf(clan).filter(({ code }) => code === player.code);
  const forgotten = earlier.slice(0, Math.max(0, earlier.length + 1 - LOGGED));
  clan.cardRequests = [...clan.cardRequests.filter((each) => !forgotten.includes(each)), request];
  notify(server, request, INSERT);
  return request;
}

function take(server, request, donor) {
  request.received += 1;
  request.donaters.push(donor.code);
  const asker = server.accounts.withCode(request.code);
  notify(server, request, UPDATE);
  if (seededPlayers.has(asker.code)) return;
  const { id: chatId, cardType } = request;
  const isThere = isInClanRoom(asker);
  if (isThere) server.send(asker.code, 'donate_card_queue', { chatId, cardType, cardAmount: 1, realTime: true });
  else asker.waitingCards = [...(asker.waitingCards ?? []), { chatId, cardType }];
}

// Cards that were given while the player was away. They are sent once, since the game doesn't confirm them.
export function sendWaitingCards(session) {
  const { waitingCards = [] } = session.account;
  delete session.account.waitingCards;
  for (const id of new Set(waitingCards.map(({ chatId }) => chatId))) {
    const cards = waitingCards.filter(({ chatId }) => chatId === id);
    const [{ chatId, cardType }] = cards;
    session.send('donate_card_queue', { chatId, cardType, cardAmount: cards.length, realTime: false });
  }
}

// Every few seconds one of the seeded members gives a card, until the request is full or all have given.
function letMatesGive(server, clan, request) {
  if (filling.has(request.id)) return;
  filling.add(request.id);
  server.after((3 + randomBelow(4)) * SECOND, () => {
    filling.delete(request.id);
    const mates = clan.members.filter(({ code }) => seededPlayers.has(code) && !request.donaters.includes(code));
    if (!isOpen(request) || !mates.length || !requestsOf(clan).includes(request)) return;
    take(server, request, pick(mates));
    letMatesGive(server, clan, request);
  });
}

// The keys of the cards that the player has.
function cardsOf(player) {
  const saved = savedGame(player);
  return Object.entries(CARD_KEYS).flatMap(([list, keys]) => keys.filter((key, k) => key && saved[list]?.[k] > 0));
}

export function keepMatesAsking(server, account) {
  const clan = clanOf(server, account);
  for (const request of requestsOf(clan)) if (!seededPlayers.has(request.code)) letMatesGive(server, clan, request);
  const cards = cardsOf(account);
  const isAsking = ({ code }) => requestsOf(clan).some((request) => request.code === code && isOpen(request));
  const mates = clan.members.filter(({ code }) => seededPlayers.has(code));
  let open = mates.filter(isAsking).length;
  for (const mate of mates.filter((each) => !isAsking(each))) {
    if (open >= MATES_REQUESTS || !cards.length) return;
    ask(server, clan, server.accounts.withCode(mate.code), pick(cards));
    open += 1;
  }
}

export const requests = {
  donate_request({ server, account }, { planeId }) {
    const [NOT_JOINED_CLAN, DUPLICATED_REQUEST] = [2, 3];
    const clan = clanOf(server, account);
    if (!planeId || !Object.values(CARD_KEYS).flat().includes(planeId)) return { status: ERROR };
    if (!clan) return { status: NOT_JOINED_CLAN, message: 'Join a clan first.', planeId };
    const last = requestsOf(clan).findLast(({ code }) => code === account.code);
    if (last && (isOpen(last) || pauseEnd(last) > now()))
      return { status: DUPLICATED_REQUEST, message: 'You have already asked for cards.', planeId };
    letMatesGive(server, clan, ask(server, clan, account, planeId));
    countDeed(server, account, 'requests');
    return { planeId };
  },

  donate({ server, account }, { chatId }) {
    const [NOT_EXIST, FULLY, NOT_ENOUGH_QUOTA, DUPLICATE] = [2, 4, 5, 6];
    const clan = clanOf(server, account);
    const request = clan && requestsOf(clan).find(({ id }) => id === chatId);
    const today = Math.floor(now() / DAY);
    if (account.cardsGiven?.day !== today) account.cardsGiven = { day: today, count: 0 };
    if (!request || request.code === account.code) return { status: NOT_EXIST, chatId };
    if (!isOpen(request)) return { status: FULLY, chatId };
    if (request.donaters.includes(account.code)) return { status: DUPLICATE, chatId };
    if (account.cardsGiven.count >= CARDS_A_DAY) return { status: NOT_ENOUGH_QUOTA, chatId };
    account.cardsGiven.count += 1;
    account.medal = (account.medal ?? 0) + MEDALS_EARNED;
    addScore(server, account, SCORE_EARNED);
    countDeed(server, account, 'donations');
    take(server, request, account);
    if (seededPlayers.has(request.code)) {
      // Other mates fill the rest, and then somebody else asks.
      letMatesGive(server, clan, request);
      server.after(30 * SECOND, () => {
        clan.cardRequests = requestsOf(clan).filter((each) => each !== request);
        notify(server, request, DELETE);
        if (clanOf(server, account) === clan && isInClanRoom(account)) keepMatesAsking(server, account);
      });
    }
    return { chatId, planeId: request.cardType, medal: account.medal, incrementMedal: MEDALS_EARNED };
  },

  // The player's own requests, the latest first.
  donate_log({ server, account }) {
    const clan = clanOf(server, account);
    const own = clan ? requestsOf(clan).filter(({ code }) => code === account.code) : [];
    const nameOf = (code) => server.accounts.withCode(code)?.progress?.name || code;
    const logs = own.reverse().map((request) => ({
      cardType: request.cardType,
      maxCanReceive: CARDS_ASKED,
      received: request.received,
      remainTime: secondsUntil(pauseEnd(request)),
      donaters: request.donaters.map(nameOf),
      startTime: request.startTime,
    }));
    return { logs };
  },
};
