// The wars of clans. Each clan with a real player has a war of its own against two seeded clans, kept in `clan.war`. It
// has two days for collecting runes, and three on which the clans wear down a boss. It follows the player: a day ends
// only when a member looks, so that nobody misses one.
import { announce, clanRecord, clanWithId, clansOf, playersOnline } from './clans.js';
import { MINUTE, SECOND, now, secondsUntil } from './clock.js';
import { leagueOf, seasonReward, tierOf } from './leagues.js';
import { randomBelow } from './random.js';
import { seasonLeft, seasonNow } from './seasons.js';
import { SEEDED_CLANS, seededPlayers } from './seeded_players.js';

const PREPARATION = 20 * SECOND;
const DAY = 3 * MINUTE;
const DONE_DAY = 20 * SECOND; // what is left of a day on which the players have nothing more to do
const LONGEST_FLIGHT = 10 * MINUTE;
const COLLECTION_DAYS = 2;
const DAYS = 5;
const WARS_KEPT = 3;

// What each is worth against a boss: per cent, or a number of lives or skills. The game reads "dimension" as 10 % when it
// splits a score.
const RUNE_VALUES = { might: 15, dimension: 10, reality: 2, intelligent: 20, eternal: 2, spirit: 2 };
export const RUNES = Object.keys(RUNE_VALUES);
export const LEVELS = 3;

// Hit points, by the number of the boss: three times what the craft for its level deals in two minutes. Seeded pilots
// deal two thirds of it in the day's first two minutes, so the player decides the day.
const BOSS_HITPOINTS = [200_000, 760_000, 2_600_000, 260_000, 540_000, 2_600_000].map((fire) => 3 * fire);
const SEEDED_SHARE = 2 / 3;
const SEEDED_TIME = 2 * MINUTE;
const PILOTS_OF_CLAN = 4;

// By place.
const TROPHIES = [30, 10, -10];
const SHARES = [1, 0.5, 0.25];
// From a member's rank on, the reward for contributed runes.
const CONTRIBUTION_REWARDS = [
  { fromRank: 1, toRank: 1, gold: 0, gem: 30 },
  { fromRank: 2, toRank: 2, gold: 0, gem: 20 },
  { fromRank: 3, toRank: 3, gold: 0, gem: 10 },
  { fromRank: 4, toRank: 10, gold: 3000, gem: 0 },
  { fromRank: 11, toRank: 60, gold: 1500, gem: 0 },
];

const sum = (numbers) => numbers.reduce((total, number) => total + number, 0);
const seededMembers = (clan) => clan.members.filter(({ code }) => seededPlayers.has(code));
const isSeeded = (clan) => SEEDED_CLANS.some(({ id }) => id === clan.id);

// ---- wars

const bossesOf = ({ number }) => (number % 2 ? [1, 2, 3] : [4, 5, 6]);
const hitPointsOf = (boss) => BOSS_HITPOINTS[boss - 1];
const isCollection = ({ day }) => day <= COLLECTION_DAYS;

function teamOf(server, clan) {
  const { id, name, score, type, requiredLevel, avatar } = clanRecord(server, clan);
  return { clanId: id, clanName: name, glory: score, type, requiredLevel, avatar };
}

function newWar(server, clan, number) {
  const rivals = clansOf(server).filter((other) => other !== clan && seededMembers(other).length === other.members.length);
  const drawn = Array.from({ length: 2 }, () => rivals.splice(randomBelow(rivals.length), 1)[0]);
  const teams = [clan, ...drawn].map((each) => teamOf(server, each));
  // `day` is 0 until the war begins.
  return { id: 1000 * clan.id + number, number, day: 0, teams, battles: [] };
}

// The war that the clan fights, or the next one. That has `begins` once the clan has signed up.
export function warOf(server, clan) {
  clan.war ??= newWar(server, clan, 1 + (pastWars(server, clan)[0]?.number ?? 0));
  return clan.war;
}

export const isOn = (war) => war.day > 0;

export function signUp(war) {
  war.begins = now() + PREPARATION;
}

// ---- the bosses

const running = new Map(); // the fights of real players, by code; one that has killed its boss stays until the next

const fightsFor = (battle) => [...running.values()].filter((fight) => fight.battle === battle);
const allFor = (battle) => [...battle.logs, ...fightsFor(battle)];
const damageOf = (battle, id) => sum(allFor(battle).map(({ clanId, damage }) => (clanId === id ? damage : 0)));
const hitPointsLeft = (battle) => hitPointsOf(battle.boss) - sum(allFor(battle).map(({ damage }) => damage));

function newBattle(server, war, boss) {
  const coming = war.teams.flatMap(({ clanId, clanName }, place) => {
    const members = seededMembers(clanWithId(server, clanId) ?? { members: [] });
    const pilots = Array.from({ length: Math.min(PILOTS_OF_CLAN, members.length) }, () => {
      return members.splice(randomBelow(members.length), 1)[0];
    });
    const share = (hitPointsOf(boss) * SEEDED_SHARE) / war.teams.length / pilots.length;
    return pilots.map(({ code }, k) => ({
      ...{ code, name: seededPlayers.get(code).progress.name, clanId, clanName },
      damage: Math.round((share * (90 + randomBelow(21))) / 100),
      time: now() + Math.round((SEEDED_TIME * (k + (place + 1) / war.teams.length)) / pilots.length),
      rune: randomBelow(2) ? RUNES[randomBelow(RUNES.length)] : '',
    }));
  });
  return { boss, coming: coming.sort((one, other) => one.time - other.time), logs: [] };
}

// Lets the seeded pilots' fights end that are due. They leave the boss its last hit point.
function catchUp(battle, time = now()) {
  while (battle.coming[0]?.time <= time) {
    const fight = battle.coming.shift();
    fight.damage = Math.min(fight.damage, hitPointsLeft(battle) - 1);
    if (fight.damage > 0) battle.logs.unshift(fight);
  }
}

const battleOf = (war) => war.battles.at(-1);

export function bossIsDead(war) {
  catchUp(battleOf(war));
  return hitPointsLeft(battleOf(war)) === 0;
}

// `stopClock` cancels the end by time.
export function startFight({ code, progress }, war, rune, stopClock) {
  endFight(code);
  const { clanId, clanName } = war.teams[0];
  const fight = { code, name: progress?.name ?? '', clanId, clanName, damage: 0, time: now(), rune };
  running.set(code, { ...fight, battle: battleOf(war), stopClock });
  return fight.time;
}

export const fightOf = (code) => running.get(code);

// Writes a fight into the log of its day.
function settle(fight) {
  const { code, name, clanId, clanName, damage, rune, battle } = fight;
  fight.stopClock();
  fight.damage = 0;
  fight.isSettled = true;
  battle.logs.unshift({ code, name, clanId, clanName, damage, time: now(), rune });
}

export function endFight(code) {
  const fight = running.get(code);
  if (fight && !fight.isSettled) settle(fight);
  running.delete(code);
}

// Returns what the hit was credited with, and what it left of the boss.
export function hit(fight, damage) {
  catchUp(fight.battle);
  const left = hitPointsLeft(fight.battle);
  const credited = Math.min(Math.max(0, Math.trunc(damage) || 0), left);
  fight.damage += credited;
  if (credited && credited === left) settle(fight);
  return { damageAmount: credited, damageRemain: left - credited };
}

// ---- results

function pointsOf(war, battle, id) {
  const damage = battle ? damageOf(battle, id) : 0;
  return damage && war.teams.length - war.teams.filter(({ clanId }) => damageOf(battle, clanId) > damage).length;
}

const battleDays = [0, 1, 2];

export function teamInfos(war) {
  war.battles.forEach((battle) => catchUp(battle));
  return war.teams.map((team) => ({
    ...team,
    bossDamages: battleDays.map((day) => (war.battles[day] ? damageOf(war.battles[day], team.clanId) : 0)),
    points: battleDays.map((day) => pointsOf(war, war.battles[day], team.clanId)),
  }));
}

// The clans by their places, with the trophies that they win or lose.
function ranking(server, war) {
  const scored = teamInfos(war).map((team) => ({ team, score: sum(team.points), damage: sum(team.bossDamages) }));
  scored.sort((one, other) => other.score - one.score || other.damage - one.damage);
  return scored.map(({ team: { clanId, clanName, avatar }, score }, place) => {
    const clan = clanWithId(server, clanId) ?? { members: [] };
    const trophyReward = Math.max(TROPHIES[place], -(clan.trophy ?? 0));
    const { code, name, trophy } = leagueOf({ trophy: (clan.trophy ?? 0) + trophyReward });
    const league = { levelCode: code, levelName: name, levelTrophy: trophy, trophyReward };
    return { clanId, name: clanName, avatar, score, totalMember: clan.members.length, ...league, teamId: war.id };
  });
}

export const weekOf = ({ id, number }) => ({ seasonId: id, weekId: id, weekIndex: number });
const namesOf = (war) => ({ ...weekOf(war), weekFightId: war.id, teamId: war.id });

function archive(clan, war, teams) {
  const { levelCode, levelName, levelTrophy, trophyReward } = teams.find(({ clanId }) => clanId === clan.id);
  const result = { clanId: clan.id, levelCode, levelName, levelTrophy, trophyReward, time: now(), teams };
  clan.wars = [{ ...war, result: { ...result, ...namesOf(war) } }, ...(clan.wars ?? [])].slice(0, WARS_KEPT);
  return clan.wars[0].result;
}

// The wars that are over, the last first. Seeded clans have fought before anybody watched.
export function pastWars(server, clan) {
  if (!clan.wars && isSeeded(clan)) {
    for (const number of [1, 2]) {
      const war = newWar(server, clan, number);
      for (const boss of bossesOf(war)) {
        war.battles.push(newBattle(server, war, boss));
        catchUp(battleOf(war), Infinity);
      }
      archive(clan, war, ranking(server, war)).time -= (3 - number) * 7 * 24 * 60 * MINUTE;
    }
  }
  return clan.wars ?? [];
}

// The members who have given runes to the war, the busiest first. Seeded ones have found some, too.
export function contributors(server, clan, war) {
  return clan.members
    .map(({ code }) => {
      const collected = seededPlayers.has(code)
        ? Object.fromEntries(RUNES.slice(0, 1 + (Number(code) % 4)).map((rune) => [rune, 1]))
        : (partOf(server.accounts.withCode(code), war).collected ?? {});
      return { code, runes: Object.entries(collected).map(([name, amount]) => ({ name, amount })) };
    })
    .filter(({ runes }) => runes.length)
    .map((each) => ({ ...each, total: sum(each.runes.map(({ amount }) => amount)) }))
    .sort((one, other) => other.total - one.total);
}

// A season lasts a real day, with time for many wars. The first one that ends brings the season's reward.
const isSeasonPaid = ({ seasonPaid }) => seasonPaid === seasonNow();

function finish(server, clan) {
  const { war } = clan;
  const teams = ranking(server, war);
  for (const { clanId, trophyReward } of teams) {
    const each = clanWithId(server, clanId);
    if (each) each.trophy = (each.trophy ?? 0) + trophyReward;
  }
  const history = archive(clan, war, teams);
  const place = teams.findIndex(({ clanId }) => clanId === clan.id);
  const busiest = contributors(server, clan, war);
  const names = weekOf(war);
  for (const { code } of clan.members) {
    if (seededPlayers.has(code)) continue;
    const member = server.accounts.withCode(code);
    const rank = 1 + busiest.findIndex((each) => each.code === code);
    const contribution = CONTRIBUTION_REWARDS.find(({ toRank }) => rank && rank <= toRank);
    member.weekResult = {
      rankBattleReward: { ...weekReward(clan, place), trophy: teams[place].trophyReward, ...names },
      contributionReward: contribution && { ...contribution, ...names },
      history,
    };
    if (!isSeasonPaid(member)) {
      member.seasonReward = { seasonId: war.id, ...seasonReward(clan) };
      member.seasonPaid = seasonNow();
    }
  }
  clan.war = newWar(server, clan, war.number + 1);
  announce(server, clan);
}

function weekReward(clan, place) {
  const tier = tierOf(clan);
  const [gold, gem, medal] = [2000 + 500 * tier, 10 + 2 * tier, 20 + 5 * tier];
  return { gold: gold * SHARES[place], gem: Math.floor(gem * SHARES[place]), medal: Math.floor(medal * SHARES[place]) };
}

// ---- a player's part

// What the player has done in this war, and on its present day.
export function partOf(account, war) {
  if (account.clanWar?.id !== war.id) account.clanWar = { id: war.id, ships: [], collected: {} };
  const part = account.clanWar;
  if (part.day !== war.day) Object.assign(part, { day: war.day, levels: [], hasFought: false, started: undefined });
  return part;
}

const isDone = (war, { levels, hasFought }) =>
  isCollection(war) ? levels.length === LEVELS : hasFought || bossIsDead(war);

export const collectionRewards = ({ day }) =>
  Array.from({ length: LEVELS }, (_, k) => ({
    level: String(k + 1),
    gold: 600 + 300 * k,
    medal: 10 + 5 * k,
    rune: RUNES[(day > 1 ? LEVELS : 0) + k],
    runeAmount: 1,
  }));

export const bossReward = (clan) => ({
  levelCode: leagueOf(clan).code,
  gold: 1000 + 250 * tierOf(clan),
  medal: 20 + 2 * tierOf(clan),
});

export const phaseOf = ({ day }) => (isCollection({ day }) ? 1 : 2);
export const roundOf = ({ day }) => (isCollection({ day }) ? Math.max(1, day) : day - COLLECTION_DAYS);

const isFlying = ({ tookOff }) => now() < tookOff + LONGEST_FLIGHT;

// Called when a member looks. The first look after a fight was started is the one at its result, or at the day after it,
// and gives the day new time. The day waits for the other players who are there.
export function passTime(server, clan, account) {
  const war = warOf(server, clan);
  if (!isOn(war)) {
    if (!war.begins || now() < war.begins) return;
  } else {
    const part = partOf(account, war);
    const parts = playersOnline(server, clan).map((player) => partOf(player, war));
    if (part.tookOff) {
      part.tookOff = undefined;
      war.dayEnds = now() + (parts.every((each) => isDone(war, each)) ? DONE_DAY : DAY);
    }
    if (now() >= war.dayEnds && parts.some(isFlying)) war.dayEnds = now() + DONE_DAY;
    if (now() < war.dayEnds) return;
    if (!isCollection(war)) catchUp(battleOf(war), Infinity);
  }
  if (war.day === DAYS) return void finish(server, clan);
  war.day += 1;
  war.dayEnds = now() + DAY;
  if (!isCollection(war)) war.battles.push(newBattle(server, war, bossesOf(war)[roundOf(war) - 1]));
}

// ---- the game's record

export function warRecord(server, clan, account) {
  const war = warOf(server, clan);
  const part = partOf(account, war);
  const { code, name, trophy } = leagueOf(clan);
  const teams = teamInfos(war);
  const toNextWar = isOn(war) ? 0 : Math.max(1, war.begins ? secondsUntil(war.begins) : PREPARATION / SECOND);
  const toEndRound = isOn(war) ? Math.max(1, secondsUntil(war.dayEnds)) : 0;
  const toEndWar = isOn(war) ? toEndRound + ((DAYS - war.day) * DAY) / SECOND : 0;
  const toWarReward = toEndWar || toNextWar + (DAYS * DAY) / SECOND;
  const reward = isOn(war) ? undefined : account.seasonReward;
  return {
    ...{ levelCode: code, levelName: name, trophy, seasonReward: reward, hasCurrentSeasonReward: true },
    ...namesOf(war),
    ...{ phase: phaseOf(war), round: roundOf(war), totalMember: clan.members.length },
    ...{ timeToNextWar: toNextWar, timeToEndRound: toEndRound, timeToEndWar: toEndWar },
    timeToEndSeason: reward ? 0 : Math.max(toWarReward, isSeasonPaid(account) ? seasonLeft() : 0),
    teamJoined: !!war.begins,
    memberJoined: !!war.begins,
    airCraftUsed: part.ships,
    levelCompleted: part.levels,
    collectionDayRewards: collectionRewards(war),
    bosses: bossesOf(war),
    listBossHps: bossesOf(war).map(hitPointsOf),
    listBossDamage: battleDays.map((day) => sum(teams.map(({ bossDamages }) => bossDamages[day]))),
    clanWarTeamInfos: teams,
    runes: runesOf(account),
    runeConfigs: RUNES.map((rune) => ({ name: rune, value: RUNE_VALUES[rune] })),
  };
}

export const runesOf = ({ runes = {} }) => RUNES.map((name) => ({ name, amount: runes[name] ?? 0 }));
