// Clans: finding, founding and joining them, and the roles of their members.
import { isCount, isText } from '../checks.js';
import * as Clans from '../clans.js';
import { SECOND } from '../clock.js';
import { fitting } from '../json.js';
import { playerRecord } from '../player.js';
import { randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';
import { sendWaitingCards } from './card_requests.js';
import { CLAN_INFO, addMail } from './mail.js';

const { MASTER, MEMBER, VICE_MASTER, announce, clanOf, clanRecord, clanWithId, clansOf, isFull, leads } = Clans;

const ANSWER_TIME = 3 * SECOND; // of seeded players and open clans
const CLANS_LISTED = 50;
const CLANS_SUGGESTED = 8;
const LEVEL_TO_FOUND = 14;
const SHORTEST_NAME = 3;
const LONGEST_NAME = 24;
const FIRST_REQUESTS = 5;
const MOST_VICE_MASTERS = 2;
const FIRST_MEDALS = 150; // enough for an item of the medal shop
const FIRST_INVITATIONS = ['Vega Guard', 'Nordlicht'];

// Opens clans.json before anybody hears of a clan.
export const onConnect = ({ server }) => void clansOf(server);

const records = (server, clans) =>
  clans.map((clan) => clanRecord(server, clan)).sort((one, other) => one.rank - other.rank);
const hasLevelFor = (player, clan) => Clans.openLevels(player)[0] >= clan.requiredLevel;
// Who may join, as a master sets it.
const rulesOf = ({ type, requiredLevel }) => ({
  type: type === Clans.CLOSED ? Clans.CLOSED : Clans.OPEN,
  requiredLevel: isCount(requiredLevel) ? requiredLevel : 0,
});
const without = (list, code) => list.filter((each) => each !== code);

function admit(server, clan, player, actor) {
  Clans.join(server, clan, player);
  player.medal ??= FIRST_MEDALS; // once, whatever clans follow
  Clans.tellOfRole(server, player, true);
  announce(server, clan, actor); // the newcomer too
}

// ---- finding and founding

const finding = {
  my_clan(session) {
    sendWaitingCards(session);
    return Clans.myClan(session.server, session.account);
  },

  clan_info({ server }, { id }) {
    const clan = clanWithId(server, id);
    return clan ? { info: Clans.fullRecord(server, clan) } : { status: ERROR };
  },

  clan_member({ server }, { clanId }) {
    const clan = clanWithId(server, clanId);
    return clan ? { clanId, members: Clans.roster(server, clan) } : { status: ERROR, clanId };
  },

  clan_search({ server }, { name }) {
    const wanted = String(name).trim().toLowerCase();
    const found = clansOf(server).filter((clan) => clan.name.toLowerCase().includes(wanted));
    return { clans: records(server, found).slice(0, CLANS_LISTED) };
  },

  clan_list_top_world: ({ server }) => ({ clans: records(server, clansOf(server)).slice(0, CLANS_LISTED) }),

  clan_list_suggest({ server, account }) {
    const JOINED_CLAN = 2;
    if (account.playerClan) return { status: JOINED_CLAN };
    const suitable = clansOf(server).filter((clan) => !isFull(clan) && hasLevelFor(account, clan));
    const [open, closed] = [Clans.OPEN, Clans.CLOSED].map((type) => suitable.filter((clan) => clan.type === type));
    return { clans: [...records(server, open), ...records(server, closed)].slice(0, CLANS_SUGGESTED) };
  },

  // The game takes the gems.
  clan_create({ server, account }, request) {
    const { name, avatar } = request;
    const [JOINED_CLAN, NOT_ENOUGH_LEVEL, NAME_IS_EMPTY, LENGTH_NAME_INVALID] = [2, 4, 5, 6];
    if (account.playerClan) return { status: JOINED_CLAN };
    if (Math.max(...Clans.openLevels(account)) <= LEVEL_TO_FOUND) return { status: NOT_ENOUGH_LEVEL };
    if (!isText(name, 1000) || [...name.trim()].length < SHORTEST_NAME) return { status: NAME_IS_EMPTY };
    if ([...name].length > LONGEST_NAME) return { status: LENGTH_NAME_INVALID };
    const clan = Clans.foundClan(server, { name, avatar: isCount(avatar) ? avatar : 0, ...rulesOf(request) });
    Clans.join(server, clan, account, MASTER);
    account.medal ??= FIRST_MEDALS;
    const free = [...seededPlayers.values()].filter(({ playerClan }) => !playerClan);
    while (clan.requests.length < FIRST_REQUESTS && free.length)
      clan.requests.push(free.splice(randomBelow(free.length), 1)[0].code);
    Clans.tellOfRole(server, account, true);
    return { info: Clans.fullRecord(server, clan) };
  },

  clan_edit({ server, account }, request) {
    const { id } = request;
    const [CLAN_NOT_EXIST, NOT_A_MASTER_CLAN] = [10, 14];
    const clan = clanWithId(server, id);
    if (!clan) return { status: CLAN_NOT_EXIST };
    if (account.playerClan?.id !== id || account.playerClan.type !== MASTER) return { status: NOT_A_MASTER_CLAN };
    Object.assign(clan, rulesOf(request));
    announce(server, clan, account);
    return { info: Clans.fullRecord(server, clan) };
  },
};

// ---- joining

const joining = {
  // An open clan takes the player after a moment; a closed one leaves it to its leaders.
  clan_join_request({ server, account }, { id }) {
    const [JOINED_CLAN, JOIN_REQUEST_EXISTED, CLAN_NOT_EXIST, CLAN_FULL_MEMBER, NOT_ENOUGH_LEVEL] = [3, 4, 10, 11, 20];
    const clan = clanWithId(server, id);
    if (account.playerClan) return { status: JOINED_CLAN, id };
    if (!clan) return { status: CLAN_NOT_EXIST, id };
    if (clan.requests.includes(account.code)) return { status: JOIN_REQUEST_EXISTED, id };
    if (isFull(clan)) return { status: CLAN_FULL_MEMBER, id };
    if (!hasLevelFor(account, clan)) return { status: NOT_ENOUGH_LEVEL, id };
    clan.requests.push(account.code);
    announce(server, clan, account);
    if (clan.type !== Clans.CLOSED) {
      server.after(ANSWER_TIME, () => {
        if (clan.requests.includes(account.code) && !isFull(clan)) admit(server, clan, account);
      });
    }
    return { id };
  },

  my_clan_request({ server, account }) {
    return { clans: records(server, clansOf(server).filter(({ requests }) => requests.includes(account.code))) };
  },

  clan_member_request({ server, account }, { clanId }) {
    const [CLAN_NOT_FOUND, UNAUTHORITY] = [2, 3];
    const clan = clanWithId(server, clanId);
    if (!clan) return { status: CLAN_NOT_FOUND };
    if (account.playerClan?.id !== clanId || !leads(account)) return { status: UNAUTHORITY };
    return { players: fitting(clan.requests.map((code) => playerRecord(server, server.accounts.withCode(code)))) };
  },

  clan_confirm_join_request({ server, account }, { action, code }) {
    const ACCEPT = 0;
    const clan = clanOf(server, account);
    const isAllowed = leads(account) && clan.requests.includes(code);
    if (!isAllowed || (action === ACCEPT && isFull(clan))) return { status: ERROR, action, code };
    clan.requests = without(clan.requests, code);
    if (action === ACCEPT) admit(server, clan, server.accounts.withCode(code), account);
    return { action, code };
  },

  clan_invitation({ server, account }, { member }) {
    const [NOT_IN_CLAN, IS_MEMBER, MEMBER_HAS_CLAN, MEMBER_NOT_EXIST, FULL_MEMBER, UNAUTHORITY] = [2, 4, 5, 7, 11, 12];
    const clan = clanOf(server, account);
    const player = server.accounts.withCode(member);
    if (!clan) return { status: NOT_IN_CLAN, member };
    if (!leads(account)) return { status: UNAUTHORITY, member };
    if (!player) return { status: MEMBER_NOT_EXIST, member };
    if (player.playerClan) return { status: player.playerClan.id === clan.id ? IS_MEMBER : MEMBER_HAS_CLAN, member };
    if (isFull(clan)) return { status: FULL_MEMBER, member };
    if (!clan.invited.includes(member)) {
      clan.invited.push(member);
      if (!seededPlayers.has(member)) {
        const message = `Hello pilot! Would you like to join ${clan.name}?`;
        addMail(server, player, { message, action: CLAN_INFO, from: account.code });
      }
    }
    server.send(member, 'my_clan_invitation', invitations(server, player));
    if (player.friendly) {
      server.after(ANSWER_TIME, () => {
        if (clan.invited.includes(member) && !isFull(clan)) admit(server, clan, player);
      });
    }
    return { member };
  },

  my_clan_invitation({ server, account }) {
    if (!account.playerClan && !account.wasInvited) {
      account.wasInvited = true;
      for (const clan of clansOf(server)) {
        const isNew = FIRST_INVITATIONS.includes(clan.name) && !clan.invited.includes(account.code);
        if (isNew && !isFull(clan)) clan.invited.push(account.code);
      }
    }
    return invitations(server, account);
  },

  clan_invitation_accept({ server, account }, { clanId }) {
    const [INVITATION_NOT_EXIST, CLAN_NOT_FOUND, FULL_MEMBER, JOINED_CLAN] = [2, 3, 4, 5];
    const clan = clanWithId(server, clanId);
    if (account.playerClan) return { status: JOINED_CLAN };
    if (!clan) return { status: CLAN_NOT_FOUND };
    if (!clan.invited.includes(account.code)) return { status: INVITATION_NOT_EXIST };
    if (isFull(clan)) return { status: FULL_MEMBER };
    admit(server, clan, account, account);
    return {};
  },

  clan_invitation_reject({ server, account }, { clanId }) {
    const clan = clanWithId(server, clanId);
    if (clan) clan.invited = without(clan.invited, account.code);
    return { clanId };
  },
};

const invitations = (server, player) => ({
  clans: records(server, clansOf(server).filter(({ invited }) => invited.includes(player.code))),
});

// ---- roles

// Lets the master give a member another role.
const roleChange = (change) => ({ server, account }, { member }) => {
  const clan = clanOf(server, account);
  const player = server.accounts.withCode(member);
  const isMate = player && player !== account && player.playerClan?.id === clan?.id;
  if (!isMate || account.playerClan.type !== MASTER || !change(server, clan, player, account))
    return { status: ERROR, member };
  Clans.tellOfRole(server, player);
  Clans.tellOfRole(server, account, true);
  announce(server, clan, account);
  return { member };
};

const roles = {
  clan_grant_vice_master: roleChange((server, clan, player) => {
    const vices = clan.members.filter(({ type }) => type === VICE_MASTER).length;
    if (player.playerClan.type !== MEMBER || vices >= MOST_VICE_MASTERS) return false;
    Clans.setRole(server, clan, player.code, VICE_MASTER);
    return true;
  }),

  clan_revoke_vice_master: roleChange((server, clan, player) => {
    if (player.playerClan.type !== VICE_MASTER) return false;
    Clans.setRole(server, clan, player.code, MEMBER);
    return true;
  }),

  clan_grant_master: roleChange((server, clan, player, master) => {
    Clans.setRole(server, clan, player.code, MASTER);
    Clans.setRole(server, clan, master.code, MEMBER);
    return true;
  }),

  // A vice master can only remove plain members.
  clan_kick_member({ server, account }, { member }) {
    const [CLAN_NOT_EXIST, UNAUTHORITY, NOT_CLAN_MEMBER] = [10, 12, 13];
    const clan = clanOf(server, account);
    const player = server.accounts.withCode(member);
    if (!clan) return { status: CLAN_NOT_EXIST, member };
    if (player?.playerClan?.id !== clan.id) return { status: NOT_CLAN_MEMBER, member };
    if (!leads(account) || player.playerClan.type >= account.playerClan.type) return { status: UNAUTHORITY, member };
    Clans.leave(server, clan, player);
    Clans.tellOfRole(server, player);
    announce(server, clan, account);
    return { member };
  },

  clan_leave({ server, account }) {
    const [NOT_A_MEMBER, GRANT_MASTER_BEFORE_LEAVE] = [13, 16];
    const clan = clanOf(server, account);
    if (!clan) return { status: NOT_A_MEMBER };
    if (account.playerClan.type === MASTER && clan.members.length > 1) return { status: GRANT_MASTER_BEFORE_LEAVE };
    Clans.leave(server, clan, account);
    Clans.tellOfRole(server, account, true);
    announce(server, clan, account);
    return {};
  },
};

// ---- team mail

const MAILS = {
  1: 'You are doing great. Keep it up!',
  2: 'We miss you in the clan. Please take part!',
  3: 'This is our last call. Fly with us, or make room for somebody else.',
  4: 'Our next mission waits. Have a look at the glory chest!',
  5: 'Well fought! Let us win the next war, too.',
  6: 'The war is on. Your clan needs you!',
};

const mail = {
  clan_mail_notify({ server, account }, { type, members }) {
    const STATUS_UNAUTHORITY = 12;
    if (!leads(account)) return { status: STATUS_UNAUTHORITY };
    const message = isCount(type) && MAILS[type];
    if (!message) return { status: ERROR };
    for (const code of members) {
      const member = server.accounts.withCode(code);
      if (member?.playerClan?.id !== account.playerClan.id || seededPlayers.has(code)) continue;
      addMail(server, member, { message, from: account.code, action: -1 });
    }
    return {};
  },
};

export const requests = { ...finding, ...joining, ...roles, ...mail };
