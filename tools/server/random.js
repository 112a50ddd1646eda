// The server's random numbers. Features draw here and never with `Math.random()`, so that a test can seed them.

let state = Math.floor(Math.random() * 2 ** 32);

export function seed(number) {
  state = number;
}

// A whole number from 0 up to, not including, `count`.
export function randomBelow(count) {
  state = (Math.imul(state, 1664525) + 1013904223) >>> 0; // a linear congruential generator
  return Math.floor((state / 2 ** 32) * count);
}

export const pick = (list) => list[randomBelow(list.length)];

// A number from `low` to `high`.
export const draw = (low, high) => low + ((high - low) * randomBelow(1000)) / 1000;
