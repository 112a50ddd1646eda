// The rivals of players who find no other one: seeded players near their rating, whose whole run is drawn before the match.
import { SECOND, now } from './clock.js';
import { draw, randomBelow } from './random.js';
import { ratingOf } from './ranks.js';

const CANDIDATES = 10;
const SLOWEST = 0.75; // times the player's own pace: that of the lowest candidate
const FASTEST = 1.15; // and that of the highest
const LIVES = 3;
const POINTS = [10, 10, 15, 15, 20, 20, 20, 30, 30, 40, 100]; // of single enemies

// One of the seeded players nearest to this rating who are online, and how fast they are: the higher their rating, the
// faster.
export function chooseBot(players, kind, rating) {
  const distance = (player) => Math.abs(ratingOf(player, kind) - rating);
  const nearest = players
    .filter(({ online }) => online)
    .sort((one, other) => distance(one) - distance(other))
    .slice(0, CANDIDATES)
    .sort((one, other) => ratingOf(one, kind) - ratingOf(other, kind));
  const place = randomBelow(nearest.length);
  return { bot: nearest[place], speed: SLOWEST + ((FASTEST - SLOWEST) * place) / Math.max(1, nearest.length - 1) };
}

// The seconds at which lives are lost. One run in three ends in the last third of the time.
function drawLosses(seconds) {
  const isOut = randomBelow(3) === 0;
  const end = isOut ? draw(seconds * 0.67, seconds) : Infinity;
  const before = Array.from({ length: isOut ? LIVES - 1 : randomBelow(LIVES) }, () => draw(seconds * 0.15, seconds * 0.66));
  return [...before.sort((one, other) => one - other), ...(isOut ? [end] : [])];
}

// A run of so many points a second, as a list of { at, score, lives } in its order. It goes in bursts and lulls, and each
// step is worth an enemy.
export function drawRun(pace, seconds) {
  const losses = drawLosses(seconds);
  const steps = [{ at: 0, score: 0, lives: LIVES }];
  let [score, lives, owed, strength, until] = [0, LIVES, 0, 0, 2];
  for (let at = 0.5; at < seconds && lives > 0; at += 0.5) {
    if (at >= until) {
      strength = strength < 1 ? draw(1.2, 2) : draw(0.1, 0.7);
      until = at + draw(2, 6);
    }
    owed += pace * strength * 0.5;
    const before = score;
    while (owed > 0) {
      const points = POINTS[randomBelow(POINTS.length)];
      score += points;
      owed -= points;
    }
    const left = LIVES - losses.filter((loss) => loss <= at).length;
    if (score !== before || left !== lives) steps.push({ at, score, lives: left });
    lives = left;
  }
  return steps;
}

// ---- the player's own pace, from their last matches

const MATCHES_KEPT = 5;
const SHARE_OF_PAR = 0.7;

const median = (numbers) => [...numbers].sort((one, other) => one - other)[Math.floor(numbers.length / 2)] ?? 0;

// The points a second by which a player's rivals are chosen: the median of their last matches, but at least 70 % of the
// par, the pace of a good pilot.
export const usualPace = (paces, par) => Math.max(median(paces ?? []), SHARE_OF_PAR * par);
export const withPace = (paces, pace) => [...(paces ?? []), Math.round(pace * 10) / 10].slice(-MATCHES_KEPT);

// Flies a run: `onStep` hears of each step when it is due.
export class Flight {
  #at = 0; // seconds of the run that have been flown at `#since`
  #since = now();
  #haste = 1;

  constructor(server, steps, onStep) {
    Object.assign(this, { server, steps: [...steps], onStep });
    this.#await();
  }

  get flown() {
    return this.#at + (this.#haste * (now() - this.#since)) / SECOND;
  }

  // Goes on so many times as fast.
  hurry(haste) {
    this.stop();
    [this.#at, this.#since, this.#haste] = [this.flown, now(), haste];
    this.#await();
  }

  stop() {
    this.cancel?.();
    this.cancel = undefined;
  }

  #await() {
    const [step] = this.steps;
    if (!step) return;
    const delay = Math.max(0, (step.at - this.flown) / this.#haste) * SECOND;
    this.cancel = this.server.after(delay, () => {
      this.steps.shift();
      this.onStep(step);
      if (this.cancel) this.#await();
    });
  }
}
