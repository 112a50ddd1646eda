// The downloadable data set and its index. With a data_set.json in the data folder, the index tells games to use that
// from their next start on. Without one it offers the game's built-in set and switches downloaded sets off, so that an
// edit of content/tables shows at once.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

export const INDEX_PATH = '/files/game_config/config.txt';
const SET_PATH = '/files/game_config/data_set.json';
const BUILT_IN = new URL('../../../content/tables/SerializableSet.json', import.meta.url);
const ALL_VERSIONS = [0, 2 ** 31 - 1];

function dataSet(folder) {
  const file = join(folder, 'data_set.json');
  const enabled = existsSync(file);
  const text = readFileSync(enabled ? file : BUILT_IN);
  return { enabled, text, version: createHash('sha256').update(text).digest().readUInt32BE() >>> 1 };
}

export const pages = {
  [INDEX_PATH]({ folder }, origin) {
    const { enabled, version } = dataSet(folder);
    return `${[...ALL_VERSIONS, Number(enabled), version, origin + SET_PATH].join(',')}\n`;
  },
  [SET_PATH]: ({ folder }) => dataSet(folder).text,
};
