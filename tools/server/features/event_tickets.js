// The tickets of the event level. An account starts with a full set, and regains one at a time.
import { HOUR, SECOND, now, secondsUntil } from '../clock.js';
import { ticketSet } from '../tickets.js';
import { remoteConfig } from './remote_config.js';

const TICKET_IS_EMPTY = 30;
const EVENT_IS_NOT_GOING_ON = 34;
const NOT_GOING_ON = { status: EVENT_IS_NOT_GOING_ON, message: 'The event is not running.' };

const MAX_TICKETS = 5;
const REFILL = 4 * HOUR;
const tickets = ticketSet(MAX_TICKETS, REFILL);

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
    return {
      info: {
        id: 1,
        code: 'summer_holiday',
        ticket: tickets.left(account.eventTicketsFullAt),
        endTimeRemain: secondsUntil(finish),
        maxTicket: MAX_TICKETS,
        gainDuration: REFILL / SECOND,
        refillRemain: tickets.untilNext(account.eventTicketsFullAt),
      },
    };
  },

  summer_holiday_event_ticket({ account, server }) {
    if (!runningUntil(server)) return NOT_GOING_ON;
    if (!tickets.left(account.eventTicketsFullAt)) return { status: TICKET_IS_EMPTY, message: 'You have no ticket left.' };
    account.eventTicketsFullAt = tickets.spend(account.eventTicketsFullAt);
    return { ticket: tickets.left(account.eventTicketsFullAt) };
  },
};
