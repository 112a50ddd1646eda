// Where the stand-in keeps its files: beside the game's own data folder, for its owner only.
import { homedir } from 'node:os';
import { join } from 'node:path';

export const defaultFolder = join(process.env.XDG_DATA_HOME || join(homedir(), '.local/share'), 'tormek-vashu-stand-in');

export const controlSocket = (folder) => join(folder, 'control');
