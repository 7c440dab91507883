import { MDebug } from '../core/debug';
import { retryNotice } from './retry_notice';

/** Does a step of the start until it succeeds. A step fails by answering false or by throwing; the player hears of it and tries again. */
export async function insist<Result>(step: () => Promise<Result>): Promise<Result> {
  for (;;) {
    try {
      const result = await step();
      if (result !== false) return result;
    } catch (error) {
      MDebug.error('a step of the start failed', error);
    }
    await retryNotice.show();
  }
}

/** For what only a new page can try again. */
export async function startOver(error: unknown): Promise<void> {
  MDebug.error('the start failed', error);
  await retryNotice.show();
  globalThis.location?.reload();
}
