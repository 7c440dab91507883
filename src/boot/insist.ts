import { MDebug } from '../core/debug';
import { retryNotice } from './retry_notice';

/** Repeats a step of the start until it succeeds. A step fails if it returns false or throws. Then the player is told and can try again. */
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

/** Tells the player about a failure and reloads the page, which is the only way to try again. */
export async function startOver(error: unknown): Promise<void> {
  MDebug.error('the start failed', error);
  await retryNotice.show();
  globalThis.location?.reload();
}
