// Tickets that return one at a time until their set is full. An account keeps only the time at which that will be.
import { now, secondsUntil } from './clock.js';

export function ticketSet(size, refill) {
  const missing = (fullAt = 0) => Math.min(size, Math.ceil(Math.max(0, fullAt - now()) / refill));
  return {
    left: (fullAt) => size - missing(fullAt),
    // The time at which the set will be full after one more ticket is spent.
    spend: (fullAt = 0) => Math.max(fullAt, now()) + refill,
    // Seconds until the next ticket; 0 with a full set.
    untilNext: (fullAt) => missing(fullAt) && secondsUntil(fullAt - (missing(fullAt) - 1) * refill),
  };
}
