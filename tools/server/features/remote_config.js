// The remote configuration. The event and the promotion are always running; remote_config.json in the data folder, if
// there is one, sets any other key.
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

import { DAY, now } from '../clock.js';

// "7/20/2019"
const dayFromNow = (days) => new Date(now() + days * DAY).toLocaleDateString('en-US');

export function remoteConfig(folder) {
  const file = join(folder, 'remote_config.json');
  return {
    tormek_day_start_event_summerend2019: dayFromNow(-3),
    tormek_day_finish_event_summerend2019: dayFromNow(11),
    tormek_day_finish_promote_event_build228: dayFromNow(7),
    ...(existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')) : {}),
  };
}

export const pages = {
  '/files/remote_config.json': ({ folder }) => JSON.stringify(remoteConfig(folder)),
};
