// The seasons of duels, of matches of two against two, and of the clan war. Each lasts a day.
import { DAY, now, secondsUntil } from './clock.js';

export const seasonNow = () => Math.floor(now() / DAY);

// In seconds.
export const seasonLeft = () => secondsUntil((seasonNow() + 1) * DAY);
