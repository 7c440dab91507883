import { MDebug } from '../core/debug';
import { retryNotice } from './retry_notice';

/**
 * Repeats a step of the start until it succeeds. A step fails if it returns false or throws. Waits for `retryNotice` before each new try.
 */
export async function retry<Result>(step: () => Promise<Result>): Promise<Result> {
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

/** Shows the failure notice, then reloads the page. For failures after which the start can't continue on this page. */
export async function startOver(error: unknown): Promise<void> {
  MDebug.error('the start failed', error);
  await retryNotice.show();
  globalThis.location?.reload();
}
