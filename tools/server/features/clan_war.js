// The requests of the clan war. `clan_war.js` holds its rules.
import { isCount } from '../checks.js';
import * as War from '../clan_war.js';
import { MASTER, clanOf, clanRecord, clanWithId, clansOf, leads, savedGame } from '../clans.js';
import { SECOND, now } from '../clock.js';
import { leagueOf } from '../leagues.js';
import { countryOf, playerRecord } from '../player.js';
import { seededPlayers } from '../seeded_players.js';
import { ERROR } from '../session.js';

const LEAST_MEMBERS = 3;
const CLANS_RANKED = 50;
const FIGHT_SECONDS = 305; // five of them are for loading
// By VIP points, from the highest level on, the seconds that it adds to a fight.
const VIP_SECONDS = [
  [5000, 60],
  [4000, 45],
  [2000, 30],
];
const POINTS_FOR_MORE_RUNES = 1000; // from VIP 10 on, a collection level gives two more
const NOT_SHOWN = [4, 5]; // types of ships that nobody can fly

// ---- the war and its members

// Seeded masters sign up by themselves, once the player has taken what the last war brought.
function signUpForMaster(server, clan, account) {
  const war = War.warOf(server, clan);
  const master = clan.members.find(({ type }) => type === MASTER);
  const isReady = clan.members.length >= LEAST_MEMBERS && !account.seasonReward && seededPlayers.has(master?.code);
  if (!war.begins && isReady) War.signUp(war);
}

// What the lists show of a member.
function personOf(server, { code, type }) {
  const { name, country, facebookId, vip } = playerRecord(server, server.accounts.withCode(code));
  return { code, name, country, facebookId, vip, clanMemberType: type };
}

const screens = {
  clan_war_info({ server, account }) {
    const clan = clanOf(server, account);
    if (!clan) return { status: ERROR, message: 'Join a clan first.' };
    War.passTime(server, clan, account);
    signUpForMaster(server, clan, account);
    return { info: War.warRecord(server, clan, account) };
  },

  clan_war_join({ server, account }) {
    const [NO_PERMISSION, NOT_ENOUGH_MEMBERS, WEEK_IS_GOING_ON] = [2, 3, 5];
    const clan = clanOf(server, account);
    if (!clan || !leads(account)) return { status: NO_PERMISSION };
    if (clan.members.length < LEAST_MEMBERS) return { status: NOT_ENOUGH_MEMBERS };
    const war = War.warOf(server, clan);
    if (War.isOn(war)) return { status: WEEK_IS_GOING_ON };
    if (!war.begins) War.signUp(war);
    return {};
  },

  clan_war_get_live_info({ server, account }, { type }) {
    const SHORT_LOG = 0;
    const clan = clanOf(server, account);
    const battle = clan?.war?.battles.at(-1);
    if (!battle) return { status: ERROR };
    const { round, listBossHps, listBossDamage, clanWarTeamInfos } = War.warRecord(server, clan, account);
    return {
      totalBossHp: listBossHps[round - 1],
      totalBossDamage: listBossDamage[round - 1],
      clanWarTeamInfos,
      logs: type === SHORT_LOG ? battle.logs.slice(0, 3) : battle.logs,
    };
  },

  clan_war_get_rune: ({ account }) => ({ runes: War.runesOf(account) }),

  clan_war_get_contributor({ server, account }) {
    const clan = clanOf(server, account);
    if (!clan) return { status: ERROR };
    const members = War.contributors(server, clan, War.warOf(server, clan)).map(({ code, runes }) => {
      const { playerLevel } = playerRecord(server, server.accounts.withCode(code));
      const member = clan.members.find((each) => each.code === code);
      return { ...personOf(server, member), level: playerLevel, runeInfos: runes };
    });
    return { members };
  },

  clan_war_history({ server, account }) {
    const clan = clanOf(server, account);
    return { history: clan ? War.pastWars(server, clan).map(({ result }) => result) : [] };
  },

  // A clan's members in a war of the player's own clan.
  clan_war_history_detail({ server, account }, { clanId, weekFightId }) {
    const own = clanOf(server, account);
    const clan = clanWithId(server, clanId);
    const war = own && [own.war, ...(own.wars ?? [])].find((each) => each?.id === weekFightId);
    if (!clan || !war) return { status: ERROR };
    const { name, score, type, requiredLevel, avatar, totalMember } = clanRecord(server, clan);
    const members = clan.members.map((member) => {
      const fights = war.battles.map(({ logs }) => logs.filter(({ code }) => code === member.code));
      const damages = [0, 1, 2].map((day) => (fights[day] ?? []).reduce((sum, { damage }) => sum + damage, 0));
      const runeUsed = fights.flat().flatMap(({ rune }) => rune || []);
      return { ...personOf(server, member), runeUsed, damages };
    });
    const total = ({ damages }) => damages.reduce((sum, damage) => sum + damage);
    members.sort((one, other) => total(other) - total(one));
    const card = { clanId, clanName: name, glory: score, type, requiredLevel, avatar, totalMember };
    return { ...card, members: war.battles.length ? members : [] };
  },

  clan_war_ranking({ server, account }, { type }) {
    const LOCAL = 1;
    const isListed = (clan) => type !== LOCAL || countryOf(clan) === countryOf(account);
    const clans = clansOf(server).filter(isListed);
    clans.sort((one, other) => leagueOf(other).trophy - leagueOf(one).trophy);
    return { type, clans: clans.slice(0, CLANS_RANKED).map((clan) => clanRecord(server, clan)) };
  },
};

// ---- the fights

function useShip(account, part, ship) {
  part.ships.push(ship);
  const { listAirCraft = [1] } = savedGame(account);
  const owned = listAirCraft.flatMap((flag, index) => (flag && !NOT_SHOWN.includes(index + 1) ? index + 1 : []));
  if (owned.every((type) => part.ships.includes(type))) part.ships = [];
}

// The statuses 3 and 4 mean the same in all answers.
function whyNotAtWar(clan) {
  const [CLAN_NOT_JOINED, WEEK_NOT_GOING_ON] = [3, 4];
  if (!clan) return { status: CLAN_NOT_JOINED };
  return clan.war && War.isOn(clan.war) ? undefined : { status: WEEK_NOT_GOING_ON };
}

const fights = {
  clan_war_start_collection_level({ server, account }, { level, airCraft }) {
    const [PHASE_END, LEVEL_COMPLETE, AIRCRAFT_USED] = [5, 8, 9];
    const clan = clanOf(server, account);
    const refusal = whyNotAtWar(clan);
    if (refusal) return refusal;
    const { war } = clan;
    const part = War.partOf(account, war);
    if (War.phaseOf(war) !== 1) return { status: PHASE_END };
    if (part.levels.includes(level) || part.levels.length === War.LEVELS) return { status: LEVEL_COMPLETE };
    if (level !== part.levels.length + 1) return { status: ERROR };
    if (!isCount(airCraft) || part.ships.includes(airCraft)) return { status: AIRCRAFT_USED };
    Object.assign(part, { started: { level, airCraft }, tookOff: now() });
    return { ...War.weekOf(war), round: War.roundOf(war) };
  },

  clan_war_level_complete({ server, account }, { seasonId, level }) {
    const [SEASON_ENDED, PHASE_ENDED] = [2, 5];
    const clan = clanOf(server, account);
    const refusal = whyNotAtWar(clan);
    if (refusal) return refusal;
    const { war } = clan;
    const part = War.partOf(account, war);
    if (war.id !== seasonId) return { status: SEASON_ENDED };
    if (War.phaseOf(war) !== 1) return { status: PHASE_ENDED };
    const isRepeated = part.levels.includes(level);
    if (!isRepeated && part.started?.level !== level) return { status: ERROR };
    const { gold, medal, rune, runeAmount } = War.collectionRewards(war)[level - 1];
    // The first answer got lost with the line. The game grants the gold when it has one.
    if (isRepeated) return { gold, medal, rune };
    const won = runeAmount + ((account.progress?.vip ?? 0) >= POINTS_FOR_MORE_RUNES ? 2 : 0);
    part.levels.push(level);
    part.collected[rune] = (part.collected[rune] ?? 0) + won;
    useShip(account, part, part.started.airCraft);
    part.started = undefined;
    account.medal = (account.medal ?? 0) + medal;
    account.runes = { ...account.runes, [rune]: (account.runes?.[rune] ?? 0) + won };
    return { gold, medal, rune };
  },

  clan_war_start_kill_boss({ server, account }, { rune, airCraft }) {
    const [PHASE_NOT_GOING_ON, WAIT_FOR_NEXT_ROUND, BOSS_DIED, NOT_ENOUGH_RUNE, TIMEOUT] = [5, 8, 9, 10, 10];
    const clan = clanOf(server, account);
    const refusal = whyNotAtWar(clan);
    if (refusal) return refusal;
    const { war } = clan;
    const part = War.partOf(account, war);
    if (War.phaseOf(war) !== 2) return { status: PHASE_NOT_GOING_ON };
    if (part.hasFought) return { status: WAIT_FOR_NEXT_ROUND };
    if (War.bossIsDead(war)) return { status: BOSS_DIED };
    if (typeof rune !== 'string' || (rune && !(account.runes?.[rune] > 0))) return { status: NOT_ENOUGH_RUNE };
    if (!isCount(airCraft) || part.ships.includes(airCraft))
      return { status: ERROR, message: 'This ship has already fought in this war.' };
    if (rune) account.runes[rune] -= 1;
    Object.assign(part, { hasFought: true, tookOff: now() });
    useShip(account, part, airCraft);
    const reward = War.bossReward(clan);
    account.medal = (account.medal ?? 0) + reward.medal;
    const [, more] = VIP_SECONDS.find(([points]) => (account.progress?.vip ?? 0) >= points) ?? [0, 0];
    const stopClock = server.after((FIGHT_SECONDS + more) * SECOND, () => {
      War.endFight(account.code);
      server.send(account.code, 'clan_war_take_damage', { status: TIMEOUT });
    });
    const startTime = War.startFight(account, war, rune, stopClock);
    return { ...War.weekOf(war), phase: War.phaseOf(war), round: War.roundOf(war), reward, startTime };
  },

  // A running fight is only in memory, since every hit is a request.
  clan_war_take_damage({ account }, { damageAmount, startTime }) {
    const BOSS_DIED = 8;
    const fight = War.fightOf(account.code);
    if (fight?.time !== startTime) return undefined;
    const result = War.hit(fight, damageAmount);
    if (result.damageAmount || result.damageRemain || fight.isSettled) return result;
    War.endFight(account.code);
    return { status: BOSS_DIED };
  },

  clan_war_player_died_when_kill_boss({ account }, { startTime }) {
    if (War.fightOf(account.code)?.time === startTime) War.endFight(account.code);
  },
};

export function onDisconnect({ server, account }) {
  if (account && !server.isOnline(account)) War.endFight(account.code);
}

// ---- rewards. The game grants gold, gems and chests, the server medals.

const rewards = {
  clan_war_claim_week_reward({ account }) {
    if (!account.weekResult) return { status: ERROR, message: 'You have already claimed this.' };
    account.medal = (account.medal ?? 0) + account.weekResult.rankBattleReward.medal;
    delete account.weekResult;
    return {};
  },

  clan_war_claim_season_reward({ account }) {
    if (!account.seasonReward) return { status: ERROR, message: 'You have already claimed this.' };
    delete account.seasonReward;
    return {};
  },
};

export const requests = { ...screens, ...fights, ...rewards };
