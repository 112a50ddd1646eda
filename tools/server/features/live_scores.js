// The live scores. Whoever opens them gets a list of the matches of one kind that run right now, and then each of them once
// a second until it is over. Beside the real matches, which features name in `liveRooms(type)`, seeded players fight some.
import { isCount } from '../checks.js';
import { SECOND } from '../clock.js';
import { randomBelow } from '../random.js';
import { seededPlayers } from '../seeded_players.js';
import { SeededMatch } from '../seeded_match.js';
import { ERROR } from '../session.js';

const MATCHES = 12; // of seeded players
const OLDEST = 100; // seconds

// By the `type` of the messages: the fields that hold the rooms, and who fights.
const KINDS = [
  { list: 'rooms', one: 'room', rating: 'duel', teamSize: 1 },
  { list: 'rooms', one: 'room', rating: 'tournament', teamSize: 1 },
  { list: 'roomDatas', one: 'roomData', rating: 'pair', teamSize: 2 },
];

const listed = KINDS.map(() => []); // the rooms of the last list that aren't over
const pushed = new Set(); // the types for which a timer runs

// Players of similar rating who fight in none of these rooms.
function drawMatch(server, { rating, teamSize }, rooms) {
  const busy = new Set(rooms.flatMap(({ players }) => players.map(({ account }) => account)));
  const idle = [...seededPlayers.values()]
    .filter((player) => player.online && !busy.has(player))
    .sort((one, other) => one.ratings[rating] - other.ratings[rating]);
  const first = randomBelow(idle.length - 2 * teamSize + 1);
  const teams = [0, 1].map((team) => idle.slice(first + team * teamSize, first + (team + 1) * teamSize));
  return new SeededMatch(server, rating, teams, randomBelow(OLDEST));
}

function listRooms(server, type) {
  const real = [...server.features].flatMap((feature) => feature.liveRooms?.(type) ?? []);
  const seeded = listed[type].filter((room) => room instanceof SeededMatch && !room.isOver);
  while (seeded.length < MATCHES) seeded.push(drawMatch(server, KINDS[type], [...real, ...seeded]));
  return (listed[type] = [...real, ...seeded]);
}

function push(server, type) {
  const watchers = [...server.sessions].filter(({ watches }) => watches === type);
  if (!watchers.length) return void pushed.delete(type);
  for (const room of listed[type]) {
    const fields = { type, [KINDS[type].one]: room.record };
    for (const session of watchers) session.send('live_score', fields);
  }
  listed[type] = listed[type].filter(({ isOver }) => !isOver);
  server.after(SECOND, () => push(server, type));
}

export const requests = {
  live_score_join(session, { type }) {
    if (!isCount(type) || !KINDS[type]) return { status: ERROR };
    const { server } = session;
    session.watches = type;
    if (!pushed.has(type)) {
      pushed.add(type);
      server.after(SECOND, () => push(server, type));
    }
    return { type, [KINDS[type].list]: listRooms(server, type).map(({ record }) => record) };
  },

  live_score_leave(session, { type }) {
    if (session.watches === type) session.watches = undefined;
  },
};
