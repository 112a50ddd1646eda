// JSON that keeps all 64 bits of an integer. `levelValue` has 18 digits, which JSON.parse would round; integers that a
// Number can't hold become BigInt.
import * as lossless from 'lossless-json';
import { Decoder, Encoder } from 'socket.io-parser';

const parseNumber = (text) =>
  lossless.isInteger(text) && !Number.isSafeInteger(Number(text)) ? BigInt(text) : Number(text);

const MOST_NESTED = 100;

// Refuses values that are nested so deeply that they could be read but not written again.
export function parse(text) {
  let depth = 0;
  // A string that isn't closed matches, too: otherwise the search would begin anew at each of its characters.
  for (const [mark] of text.matchAll(/"[^"\\]*(?:\\.[^"\\]*)*"?|[[\]{}]/gs)) {
    if (mark === '[' || mark === '{') depth += 1;
    if (mark === ']' || mark === '}') depth -= 1;
    if (depth > MOST_NESTED) throw new SyntaxError('the JSON is nested too deeply');
  }
  return lossless.parse(text, null, parseNumber);
}
export const stringify = lossless.stringify;

const LONGEST_LIST = 800_000; // bytes; the game refuses messages above 1 MB

// Leaves out the records with which a reply would be too long.
export function fitting(records) {
  let length = 0;
  return records.filter((record) => {
    const size = Buffer.byteLength(stringify(record));
    const fits = length + size <= LONGEST_LIST;
    if (fits) length += size;
    return fits;
  });
}

// Socket.IO's own packet format, with this JSON inside.
export const parser = {
  Encoder: class extends Encoder {
    encodeAsString({ data, ...head }) {
      return super.encodeAsString(head) + (stringify(data) ?? '');
    }
  },
  Decoder: class extends Decoder {
    tryParse(text) {
      try {
        return parse(text);
      } catch {
        return undefined;
      }
    }
  },
};
