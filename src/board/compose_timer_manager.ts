import * as autoProducers from './timers/auto_producers';
import * as bubbles from './timers/bubbles';
import * as chargers from './timers/chargers';
import * as charging from './timers/charging';
import * as producers from './timers/producers';
import * as shorterWaits from './timers/shorter_waits';
import * as speedPrice from './timers/speed_price';
import * as ticking from './timers/ticking';
import { timerState } from './timers/timer_state';
import * as timerTimes from './timers/timer_times';
import * as usedUpItems from './timers/used_up_items';

const inst = Object.assign(timerState, {
  ...timerTimes,
  ...producers,
  ...bubbles,
  ...autoProducers,
  ...usedUpItems,
  ...chargers,
  ...charging,
  ...speedPrice,
  ...shorterWaits,
  ...ticking,
});

/** Timers of the board. They tick while the board's screen is open, and catch up when it opens. */
export type ComposeTimerManager = typeof inst;
export const ComposeTimerManager = { inst };
