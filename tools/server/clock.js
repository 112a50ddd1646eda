// The server's time. Features ask here and never `Date.now()`, so that a test can set it.

export const SECOND = 1000;
export const HOUR = 3600 * SECOND;
export const DAY = 24 * HOUR;

let setTime = null;

// Milliseconds since 1970.
export const now = () => setTime ?? Date.now();

// The clock stands still at this time until it is set again.
export function setClock(time) {
  setTime = time;
}

// The game's screens count down from whole seconds.
export const secondsUntil = (time) => Math.max(0, Math.ceil((time - now()) / SECOND));

// "31/12/2019 23:59:59", in the machine's time zone.
export const localTimeString = () => new Date(now()).toLocaleString('en-GB').replace(',', '');
