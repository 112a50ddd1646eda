import { closeSync, existsSync, fsyncSync, openSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { parse, stringify } from './json.js';

function replace(path, text) {
  const file = openSync(`${path}.new`, 'w', 0o600);
  try {
    writeFileSync(file, text);
    fsyncSync(file);
  } finally {
    closeSync(file);
  }
  renameSync(`${path}.new`, path);
}

// Undefined if the file is missing or damaged, or holds another kind of value than the fresh one. A damaged file is kept
// under another name.
function read(path, fresh) {
  if (!existsSync(path)) return undefined;
  const saved = readFileSync(path, 'utf8');
  try {
    const value = parse(saved);
    if (value && typeof value === 'object' && Array.isArray(value) === Array.isArray(fresh)) return { saved, value };
  } catch {} // the parser's complaint may quote a secret
  const aside = `${path}.damaged-${Date.now()}`;
  renameSync(path, aside);
  console.error(`${path} is damaged. It is kept as ${aside}, and a new one begins.`);
  return undefined;
}

// What the server keeps: JSON files in the data folder, each of them replaced whole.
export class Storage {
  #folder;
  #files = new Map();

  constructor(folder) {
    this.#folder = folder;
  }

  // The value of NAME.json, or a first one if there is no such file yet. Change it in place; every act saves it.
  open(name, first) {
    const path = join(this.#folder, `${name}.json`);
    if (!this.#files.has(path)) {
      const fresh = first();
      this.#files.set(path, read(path, fresh) ?? { value: fresh });
    }
    return this.#files.get(path).value;
  }

  // Writes the files whose value has changed.
  save() {
    for (const [path, file] of this.#files) {
      const text = stringify(file.value, null, 1);
      if (text === file.saved) continue;
      replace(path, text);
      file.saved = text;
    }
  }
}
