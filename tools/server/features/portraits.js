// The pictures of players, under the address that a social network would have: a planet at night for each id.
import { createHash } from 'node:crypto';

import { png } from '../png.js';

const SIZE = 135;
const SKIES = [0x182054, 0x481858, 0x10445c, 0x602430, 0x14483c];
const PLANETS = [0xffb240, 0xff6878, 0x60d8ff, 0x8cec96, 0xce96ff, 0xfaf0d6];

const pick = (colours, trait) => [16, 8, 0].map((shift) => (colours[trait % colours.length] >> shift) & 255);
const mix = (from, to, share) => from.map((value, k) => value + (to[k] - value) * Math.min(1, Math.max(0, share)));

// Coordinates run from -1 to 1, and an edge is as soft as a pixel.
function paint(traits) {
  const sky = pick(SKIES, traits[0]);
  const planet = pick(PLANETS, traits[1]);
  const ring = pick(PLANETS, traits[2]);
  const radius = 0.42 + traits[3] / 1500;
  const tilt = traits[4] / 160 - 0.8;
  const bands = 4 + (traits[5] % 9);
  const hasRing = traits[6] % 3 > 0;
  const soft = (distance) => 0.5 - (distance * SIZE) / 2;

  return png(SIZE, (column, row) => {
    const [x, y] = [(2 * column) / SIZE - 1, (2 * row) / SIZE - 1];
    const [along, across] = [x * Math.cos(tilt) + y * Math.sin(tilt), y * Math.cos(tilt) - x * Math.sin(tilt)];
    const distance = Math.hypot(x, y);
    let colour = mix(sky, [6, 8, 26], (y + 1) / 2);
    if ((column * 7919 + row * 104729 + traits[7] * 31) % 331 === 0) colour = [220, 230, 255]; // a star

    const light = 0.75 - 0.5 * (x + y) - 0.35 * distance;
    const surface = mix(planet, [255, 255, 255], 0.16 + 0.16 * Math.sin(across * bands * 2.4));
    colour = mix(colour, mix([14, 10, 40], surface, light), soft(distance - radius));

    const inRing = Math.abs(Math.hypot(along, across * 3.6) - radius * 1.62) - 0.09;
    if (hasRing && (across > 0 || distance > radius)) colour = mix(colour, ring, 0.9 * soft(inRing));
    return colour;
  });
}

export const pages = {
  '/graph/*': (server, origin, path) => {
    const [id] = path.split('/');
    return { type: 'image/png', body: paint(createHash('sha256').update(decodeURIComponent(id)).digest()) };
  },
};
