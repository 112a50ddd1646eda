// A match between seeded players, for others to watch. It is drawn before it begins, and what it shows at any time follows
// from the clock. So it needs no timers, and it moves nobody's rating.
import { drawRun } from './bots.js';
import { SECOND, now } from './clock.js';
import { PLAY_SECONDS, roomInfo } from './match_room.js';
import { playerRecord } from './player.js';
import { randomBelow } from './random.js';

const [SLOWEST, FASTEST] = [12, 40]; // points a second
const LEAVERS = 10; // one player in so many gives up
const [STARTED, ENDED] = [2, 3]; // the state of a room of two against two
const [FLIES, OUT] = [3, 4]; // and that of its players

let matches = 0;

const sum = (numbers) => numbers.reduce((total, number) => total + number, 0);

function drawPlayer(account) {
  const run = drawRun(SLOWEST + (FASTEST - SLOWEST) * account.strength, PLAY_SECONDS);
  return { account, run, leaves: randomBelow(LEAVERS) ? Infinity : 20 + randomBelow(80) };
}

export class SeededMatch {
  // `teams` are two lists of players, `kind` names the rating that counts, and `age` says how many seconds are over.
  constructor(server, kind, teams, age) {
    Object.assign(this, { server, kind, roomId: `watched-${++matches}`, started: now() - age * SECOND });
    this.teams = teams.map((team) => team.map(drawPlayer));
    this.length = 1;
    while (this.length < PLAY_SECONDS && !this.#isDecided(this.length)) ++this.length;
  }

  get #flown() {
    return Math.min(this.length, (now() - this.started) / SECOND);
  }
  get isOver() {
    return this.#flown >= this.length;
  }
  get secondsLeft() {
    return this.isOver ? 0 : Math.ceil(PLAY_SECONDS - this.#flown);
  }
  get players() {
    return this.#teamsAt(this.#flown).flatMap(({ members, result }) => members.map((member) => ({ ...member, result })));
  }
  get record() {
    return this.teams[0].length === 1 ? roomInfo(this) : this.#pairRecord();
  }

  #teamsAt(second) {
    const teams = this.teams.map((team) => {
      const members = team.map(({ account, run, leaves }) => {
        const left = leaves <= second;
        const { score, lives } = run.findLast(({ at }) => at <= Math.min(second, leaves));
        return { account, score, scoreBonus: 0, left, flies: lives > 0 && !left };
      });
      return {
        members,
        score: sum(members.map(({ score }) => score)),
        flies: members.some(({ flies }) => flies),
        left: members.every(({ left }) => left),
      };
    });
    const [one, two] = teams;
    one.result = one.left ? -1 : two.left ? 1 : Math.sign(one.score - two.score);
    two.result = -one.result;
    return teams;
  }

  // A match is decided when one side has left, when both are out, or when the one that still flies leads.
  #isDecided(second) {
    const teams = this.#teamsAt(second);
    const flying = teams.filter(({ flies }) => flies);
    return teams.some(({ left }) => left) || !flying.length || (flying.length === 1 && flying[0].result > 0);
  }

  #pairRecord() {
    const playerOf = ({ account, score, left }) => ({
      state: left ? OUT : FLIES,
      score,
      player: playerRecord(this.server, account),
    });
    return {
      id: this.roomId,
      state: this.isOver ? ENDED : STARTED,
      playTime: PLAY_SECONDS,
      remainTime: this.secondsLeft,
      teams: this.#teamsAt(this.#flown).map(({ members, score, result }, index) => ({
        index,
        members: members.map(playerOf),
        score,
        result,
      })),
    };
  }
}
