import type { PurchaseOutcome, VideoOutcome } from './script';

const look = {
  window: `position:fixed;inset:0;z-index:9;display:grid;place-content:center;gap:18px;padding:24px;
    background:#182230;color:#fff;font:600 20px/1.4 sans-serif;text-align:center`,
  button: 'padding:12px 22px;border:0;border-radius:10px;background:#fff;color:#182230;font:inherit;cursor:pointer',
};

/** Shows a window of the host over the game. Returns the answer of the pressed button, or the one that `decide` passes to `end` before. */
function ask<Answer>(
  text: string,
  answers: Readonly<Record<string, Answer>>,
  decide?: (say: (text: string) => void, end: (answer: Answer) => void) => void,
) {
  return new Promise<Answer>((resolve) => {
    const element = (tag: string, style: string, words: string): HTMLElement =>
      Object.assign(document.createElement(tag), { style, textContent: words });
    const window = element('div', look.window, '');
    const line = element('p', 'margin:0', text);
    const end = (answer: Answer): void => {
      window.remove();
      resolve(answer);
    };
    window.append(line);
    for (const [words, answer] of Object.entries(answers)) {
      const button = element('button', look.button, words);
      button.onclick = () => end(answer);
      window.append(button);
    }
    document.body.append(window);
    decide?.((words) => {
      line.textContent = words;
    }, end);
  });
}

const videoSeconds = 5;

/** Shows a countdown in place of a video. The player must wait until its end to earn the reward. */
export function watchVideo(): Promise<VideoOutcome> {
  return ask<VideoOutcome>(`A video of ${videoSeconds} seconds`, { Close: 'closed early' }, (say, end) => {
    let left = videoSeconds;
    const timer = setInterval(() => {
      left -= 1;
      say(`A video: ${left} s`);
      if (left > 0) return;
      clearInterval(timer);
      end('watched');
    }, 1000);
  });
}

/** Shows the purchase window of a native store. */
export function buyInStore(goodsId: string, cents: number): Promise<PurchaseOutcome> {
  return ask<PurchaseOutcome>(`The store sells ${goodsId} for $${cents / 100}.`, {
    Buy: 'paid',
    Cancel: 'cancelled',
    'The card is refused': 'refused',
    'Buy, and tell the game after 20 seconds': 'late',
    'Buy, and never tell the game': 'vanishes',
  });
}
