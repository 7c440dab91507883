import { LangManager } from '../core/lang_manager';
import { timers } from '../engine/clock';

const styles = {
  ground: 'position:fixed;inset:0;display:flex;align-items:center;justify-content:center;background:#2c1626b3;z-index:1',
  window:
    'box-sizing:border-box;width:min(84vw,340px);padding:28px 22px 24px;border:4px solid #b9793f;border-radius:28px;text-align:center;' +
    'background:linear-gradient(#fffdf6,#fdeecd);box-shadow:0 7px 0 #8f5526;color:#6b432a;font:700 18px/1.35 quenzo,sans-serif',
  button:
    'display:block;min-width:170px;margin:22px auto 0;padding:9px 24px;border:3px solid #3f8c2d;border-radius:99px;cursor:pointer;' +
    'background:linear-gradient(#b2ee84,#5abc43);box-shadow:0 4px 0 #2f6d25;color:#fff;font:800 20px/1.3 quenzo,sans-serif;' +
    'text-shadow:0 1px 3px #3f8c2d,0 0 3px #3f8c2d;outline-color:#dca468;outline-offset:5px',
};

/** Where a host has no page to write on, the next try comes by itself. */
const patience = 5000;

/** Tells that something did not load. It needs nothing that might be missing: no package, no table, not even a renderer. */
export const retryNotice = {
  /** Answers when the player wants to try again. */
  show(): Promise<void> {
    return new Promise((resolve) => {
      const page = globalThis.document?.body;
      if (!page) {
        timers.once(patience, {}, resolve);
        return;
      }
      const ground = element('div', styles.ground);
      const window = element('div', styles.window, LangManager.ins.getLoadingProgress('failed'));
      const button = element('button', styles.button, LangManager.ins.getLoadingProgress('again'));
      window.setAttribute('role', 'alertdialog');
      button.addEventListener('click', () => {
        ground.remove();
        resolve();
      });
      window.append(button);
      ground.append(window);
      page.append(ground);
      button.focus();
    });
  },
};

function element(name: string, style: string, text = ''): HTMLElement {
  const made = document.createElement(name);
  made.style.cssText = style;
  made.textContent = text;
  return made;
}
