// The downloadable data set and its index. With a data_set.json in the data folder, the index tells games to use that
// from their next start on. Without one it switches downloaded sets off, so that an edit of content/tables shows at once.
import { createHash } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

export const INDEX_PATH = '/files/game_config/config.txt';
const SET_PATH = '/files/game_config/data_set.json';
const BUILT_IN = new URL('../../../content/tables/SerializableSet.json', import.meta.url);
const ALL_GAME_VERSIONS = `0,${2 ** 31 - 1}`;

const ownSet = (folder) => join(folder, 'data_set.json');
const versionOf = (file) => createHash('sha256').update(readFileSync(file)).digest().readUInt32BE() >>> 1;

export const pages = {
  // "lowest game version,highest game version,enabled,version of the set,address"
  [INDEX_PATH]({ folder }, origin) {
    if (!existsSync(ownSet(folder))) return `${ALL_GAME_VERSIONS},0,1,\n`;
    return `${ALL_GAME_VERSIONS},1,${versionOf(ownSet(folder))},${origin}${SET_PATH}\n`;
  },
  [SET_PATH]: ({ folder }) => readFileSync(existsSync(ownSet(folder)) ? ownSet(folder) : BUILT_IN),
};
