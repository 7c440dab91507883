import { LangManager } from '../core/lang_manager';
import { timers } from '../engine/clock';

/** Where a host has no page to write on, the next try comes by itself. */
const patience = 5000;

let answer: Promise<void> | undefined;

/** Tells that something did not load. The page itself has the notice: no package, no table, not even a renderer need be there. */
export const retryNotice = {
  /** Answers when the player wants to try again. One notice does for all that has failed by then. */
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
