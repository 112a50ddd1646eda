// The server's time and its timers. Features ask here and never `Date.now()` or `setTimeout`, so that a test can set the
// time. They start a timer with `server.after`.

export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

const LONGEST_TIMEOUT = 2 ** 31 - 1;

let setTime = null;
let alarm = null;
const timers = new Set();

// Milliseconds since 1970.
export const now = () => setTime ?? Date.now();

// The clock stands still at this time until it is set again.
export function setClock(time) {
  setTime = time;
  runDueTimers();
}

// Runs the action once, after so many milliseconds. Returns a function that cancels it.
export function startTimer(delay, action) {
  const timer = { due: now() + delay, action };
  timers.add(timer);
  setAlarm();
  return () => timers.delete(timer);
}

function runDueTimers() {
  const due = [...timers].filter((timer) => timer.due <= now()).sort((one, other) => one.due - other.due);
  for (const timer of due) if (timers.delete(timer)) timer.action(); // one of them may have cancelled another
  setAlarm();
}

// While a test sets the time, only that runs the timers.
function setAlarm() {
  clearTimeout(alarm);
  if (setTime !== null || !timers.size) return;
  const next = Math.min(...[...timers].map((timer) => timer.due));
  alarm = setTimeout(runDueTimers, Math.min(Math.max(0, next - now()), LONGEST_TIMEOUT));
}

// The game's screens count down from whole seconds.
export const secondsUntil = (time) => Math.max(0, Math.ceil((time - now()) / SECOND));

// "31/12/2019 23:59:59", in the machine's time zone.
export const localTimeString = () => new Date(now()).toLocaleString('en-GB').replace(',', '');
