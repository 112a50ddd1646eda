// The players who live in the stand-in, so that one person alone meets others. They are made by this code and are the
// same at every start; nothing of them is saved. A seeded player has the members of an account, and besides:
//
//   strength   from 0 to 1; progress, craft and ratings follow from it
//   online     whether they can answer, chat and play
//   friendly   whether they accept requests and invitations
import { snapshot } from './snapshot.js';

const FIRST_CODE = 20000001;
const JOINED = Date.UTC(2019, 2, 7);
const VIP_POINTS = [0, 1, 0, 5, 0, 10, 20, 0, 50, 100, 0, 200, 300, 0, 500, 1000, 0, 1500, 2000, 0, 3000, 4000, 5000];

// By country. Names are blank, too long, or look like markup where players can make them so.
const NAMES = {
  US: `Ace, Nova, Maverick, Juno, Tessa, Cole, Starhawk, Ruby, Dex, Hailey, Orion, Blaze, Sky, Wyatt, Luna, Jax, Piper,
    Cosmo, Zoe, Ranger, Ivy, Gus, Comet, Sadie, Flint, Mabel, Rocket Ron, Quinn, Echo, Hank, Daisy, Vector, Sol, Wren`,
  VN: 'Đức, Linh, Minh Anh, Phượng, Tuấn Kiệt, Ngọc, Bảo, Thảo My',
  CN: '星河, 小龙, 李娜, 飞鱼, 王磊, 夜鹰',
  JP: 'カイト, さくら, 流星, Ren, はやぶさ, ミカ',
  KR: '민준, 은하수, 서연, Jiho, 별똥별',
  TH: 'นารา, ก้อง, ดาว, Somchai',
  ID: 'Dewi, Bayu, Putri, Rangga, Sari',
  IN: 'आरव, Priya, विक्रम, Kabir, Anaya',
  RU: 'Мила_77, Иван, Комета, Оля, Сокол',
  UA: 'Олекса, Соломія, Тарас, Зоря',
  PL: 'Zosia, Kuba, Wójcik, Łukasz',
  DE: 'Jonas, Mia, Käpt’n Blau, Lotte, Fritz, Jürgen',
  FR: 'Chloé, Étoile, Hugo, Léa, Baptiste',
  ES: 'Lucía, Íñigo, Marta, Toro',
  IT: 'Bruno P., Giulia, Falco, Nino',
  PT: 'João, Inês, Gaivota',
  BR: 'Thiago, Luísa, Arara, Bia, Zeca',
  MX: 'Xóchitl, Memo, Lupita',
  GB: 'Alfie, Poppy, Sir Reginald, Nell, Archie',
  SE: 'Åsa, Björn, Saga',
  NL: 'Sanne, Daan, Joost',
  TR: 'Elif, Çınar, Yıldız, Emre',
  GR: 'Νίκος, Ελένη, Άστρο',
  IL: 'נועה, איתן',
  EG: 'نور, يوسف, ليلى',
  AQ: ', [ff0000]Red[-], %{value}, The Long Way Home From The Far Side Of Andromeda, <b>Bold</b>',
};

export const SEEDED_CLANS = [
  ['Night Shift', 'US'],
  ['Vega Guard', 'US'],
  ['Les Comètes', 'FR'],
  ['Ronin Wing', 'JP'],
  ['Sunda Strait', 'ID'],
  ['Sao Đêm', 'VN'],
  ['Зоряний шлях', 'UA'],
  ['[Red] Dwarfs', 'GB'],
  ['银河舰队', 'CN'],
  ['Lobos del Sur', 'MX'],
  ['Nordlicht', 'DE'],
  ['The Last Light', 'US'],
].map(([name, country], index) => ({ id: index + 1, name, country }));
// What a member is in the clan, and the status of the membership.
export const MEMBER = 0;
export const VICE_MASTER = 1;
export const MASTER = 2;
export const ACCEPTED = 1;

const codeOf = (index) => String(FIRST_CODE + index);
const names = Object.entries(NAMES).flatMap(([country, list]) => list.split(/,\s*/).map((name) => [name, country]));
const codesAfter = (index, count) => Array.from({ length: count }, (_, k) => codeOf((index + k + 1) % names.length));

// Every fourth player has no clan. The others are spread over all clans, the first two rounds of them as leaders.
function clanOf(index) {
  if (index % 4 === 3) return undefined;
  const place = index - Math.floor(index / 4);
  const round = Math.floor(place / SEEDED_CLANS.length);
  return {
    ...SEEDED_CLANS[place % SEEDED_CLANS.length],
    status: ACCEPTED,
    type: [MASTER, VICE_MASTER][round] ?? MEMBER,
    score: 40 * (index % 13),
    scoreTournament: 0,
  };
}

const ratingOf = (skill) => 1000 + Math.round(1450 * skill ** 1.4);

function makePlayer([name, country], index) {
  const strength = (index * 0.618034) % 1; // the golden ratio spreads any run of players evenly
  const luck = (index * 0.754878) % 1; // and so does this one, independently
  const matches = 5 + ((index * 37) % 400);
  const win = Math.round(matches * (0.25 + 0.55 * strength));
  const { levelValue, data } = snapshot(strength, index);
  return {
    code: codeOf(index),
    country,
    facebookId: index % 5 === 4 ? '' : `90${codeOf(index)}`,
    createDate: JOINED + index * 5e9,
    strength,
    online: index % 3 !== 2,
    friendly: index % 9 !== 5,
    win,
    lose: matches - win,
    ratings: {
      duel: ratingOf(strength),
      tournament: ratingOf(0.8 * strength + 0.2 * luck),
      pair: ratingOf(0.6 * strength + 0.4 * luck),
    },
    season: index % 7 === 6 ? undefined : { score: 5 * Math.round(130 * luck), win: index % 31, lose: index % 17 },
    playerClan: clanOf(index),
    medal: (index * 11) % 300,
    friends: codesAfter(index, index % 12),
    follows: codesAfter(index + 20, index % 5),
    followers: codesAfter(index + 40, index % 8),
    progress: {
      name,
      gold: 1000 + Math.round(400000 * strength),
      diamond: 100 + Math.round(4000 * strength),
      energy: 30,
      endlessValue: Math.round(12000 * strength),
      levelValue,
      data,
      vip: VIP_POINTS[index % VIP_POINTS.length],
    },
  };
}

// By their codes.
export const seededPlayers = new Map(names.map((name, index) => [codeOf(index), makePlayer(name, index)]));
