import { type Browser, chromium, type Page } from 'playwright-core';
import { findBrowser } from './install.mjs';

/** Launches a browser without a window, which draws without a graphics card. */
export function launchBrowser(...more: string[]): Promise<Browser> {
  const executablePath = findBrowser();
  const args = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader', ...more];
  return chromium.launch({ ...(executablePath && { executablePath }), args });
}

/** Closes the panel of current events, which opens after the start and would cover all other screens. */
export async function closeNotices(page: Page): Promise<void> {
  const button = 'NoticePanel/comp_node/btn_close';
  const comes = page.waitForFunction((path) => globalThis.inspect.find(path), button);
  if (!(await comes.catch(() => null))) return;
  const canBeClosed = (path: string) => globalThis.inspect.isReady('NoticePanel') && globalThis.inspect.find(path)?.touchable;
  await page.waitForFunction(canBeClosed, button, { timeout: 120_000 });
  const close = (await page.evaluate((path) => globalThis.inspect.find(path), button))!;
  await page.mouse.click(close.x + close.width / 2, close.y + close.height / 2);
  await page.waitForFunction((path) => !globalThis.inspect.find(path), button);
}
