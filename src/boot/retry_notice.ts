import { LangManager } from '../core/lang_manager';
import { timers } from '../engine/clock';

/** Milliseconds until the next automatic try, on hosts without a page that can show the notice. */
const patience = 5000;

let answer: Promise<void> | undefined;

/**
 * Tells the player that something failed to load. Uses the HTML of the page, because packages, tables and even the renderer may be missing.
 */
export const retryNotice = {
  /** Resolves when the player wants to try again. All failures until then share one notice. */
  show(): Promise<void> {
    answer ??= ask().then(() => {
      answer = undefined;
    });
    return answer;
  },
};

function ask(): Promise<void> {
  return new Promise((resolve) => {
    const notice = globalThis.document?.getElementById('notice');
    const [words, button] = [notice?.querySelector('p'), notice?.querySelector('button')];
    if (!notice || !words || !button) {
      timers.once(patience, {}, resolve);
      return;
    }
    words.textContent = LangManager.ins.getLoadingProgress('failed') ?? '';
    button.textContent = LangManager.ins.getLoadingProgress('again') ?? '';
    button.onclick = () => {
      notice.hidden = true;
      resolve();
    };
    notice.hidden = false;
    button.focus();
  });
}
