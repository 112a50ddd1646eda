// The tickets of the event level. An account starts with a full set, and regains one at a time.
import { HOUR, SECOND, now, secondsUntil } from '../clock.js';
import { remoteConfig } from './remote_config.js';

const TICKET_IS_EMPTY = 30;
const EVENT_IS_NOT_GOING_ON = 34;
const NOT_GOING_ON = { status: EVENT_IS_NOT_GOING_ON, message: 'The event is not running.' };

const MAX_TICKETS = 5;
const REFILL = 4 * HOUR;

// An account keeps only the time at which its set will be full again.
const fullAt = (account) => Math.max(account.eventTicketsFullAt ?? 0, now());
const missing = (account) => Math.min(MAX_TICKETS, Math.ceil((fullAt(account) - now()) / REFILL));

// The end of the event, or null outside its dates. A start that can't be read has passed, and so has such an end.
function runningUntil({ folder }) {
  const config = remoteConfig(folder);
  const start = Date.parse(config.tormek_day_start_event_summerend2019);
  const finish = Date.parse(config.tormek_day_finish_event_summerend2019);
  return !(now() < start) && now() < finish ? finish : null;
}

export const requests = {
  summer_holiday_event_detail({ account, server }) {
    const finish = runningUntil(server);
    if (!finish) return NOT_GOING_ON;
    const spent = missing(account);
    return {
      info: {
        id: 1,
        code: 'summer_holiday',
        ticket: MAX_TICKETS - spent,
        endTimeRemain: secondsUntil(finish),
        maxTicket: MAX_TICKETS,
        gainDuration: REFILL / SECOND,
        refillRemain: spent && secondsUntil(fullAt(account) - (spent - 1) * REFILL),
      },
    };
  },

  summer_holiday_event_ticket({ account, server }) {
    if (!runningUntil(server)) return NOT_GOING_ON;
    if (missing(account) === MAX_TICKETS) return { status: TICKET_IS_EMPTY, message: 'You have no ticket left.' };
    account.eventTicketsFullAt = fullAt(account) + REFILL;
    return { ticket: MAX_TICKETS - missing(account) };
  },
};
