// Checks of what a game sends before others hear of it: a game drops a whole message for one value that doesn't fit.
import { parse } from './json.js';

const INT32 = 2 ** 31;
export const MOST_POINTS = 10 ** 9; // the game adds up two such numbers in 32 bits
const LONGEST_PLAN = 20_000;
const LONGEST_SNAPSHOT = 15_000; // a full one has some 6,000 characters, and those of a whole clan go into one message
const LONGEST_DATE = 100;
const TEXTS = ['dateShareSocial', 'dateStartCountDown'];

const isInt32 = (value) => Number.isInteger(value) && value >= -INT32 && value < INT32;
export const isCount = (value, most = INT32 - 1) => Number.isSafeInteger(value) && value >= 0 && value <= most;
// Half a surrogate pair is no text: a game can't read it, nor the message around it.
export const isText = (value, longest) => typeof value === 'string' && value.length <= longest && !/\p{Cs}/u.test(value);

function valueIn(text) {
  try {
    return parse(text);
  } catch {
    return undefined;
  }
}

// The object in a JSON text; undefined if there is none.
export function objectIn(text) {
  const value = valueIn(text);
  return value && typeof value === 'object' && !Array.isArray(value) ? value : undefined;
}

// The list in a JSON text; empty if there is none.
export function listIn(text) {
  const value = valueIn(text);
  return Array.isArray(value) ? value : [];
}

// The snapshot of game/state/player_data_util.h, or none yet: whole numbers, lists of them, and two dates as text.
export function isSavedGame(text) {
  if (text === '') return true;
  const saved = isText(text, LONGEST_SNAPSHOT) && objectIn(text);
  const isSound = ([name, value]) => {
    if (!/^\w+$/.test(name)) return false;
    if (TEXTS.includes(name)) return isText(value, LONGEST_DATE);
    return Array.isArray(value) ? value.every(isInt32) : Number.isSafeInteger(value);
  };
  return !!saved && Object.entries(saved).every(isSound);
}

// ---- what a player brings to a match

export const stakeOf = ({ goldBet }) => (isCount(goldBet) ? goldBet : 0);

const isPlan = (text) => {
  const { miniDatas } = (isText(text, LONGEST_PLAN) && objectIn(text)) || {};
  return Array.isArray(miniDatas) && miniDatas.every((wave) => isCount(wave?.difficulty) && isCount(wave.index));
};

// The player with the ship and the proposed waves of a request; without waves each game plays its own.
export const pilotOf = (account, { spaceship, waveCacheIndex, waveCacheData }) => ({
  account,
  spaceship: isCount(spaceship) ? spaceship : 1,
  waves:
    isInt32(waveCacheIndex) && isPlan(waveCacheData)
      ? { waveCacheIndex, waveCacheData }
      : { waveCacheIndex: -1, waveCacheData: '' },
});
