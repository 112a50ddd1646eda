// The seasons of matches, one against one and two against two. Each lasts a day.
import { DAY, now, secondsUntil } from './clock.js';

export const seasonNow = () => Math.floor(now() / DAY);

// In seconds.
export const seasonLeft = () => secondsUntil((seasonNow() + 1) * DAY);
