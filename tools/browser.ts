import { type Browser, chromium } from 'playwright-core';
import { findBrowser } from './install.mjs';

/** A browser without a window, which draws without a graphics card. */
export function launchBrowser(...more: string[]): Promise<Browser> {
  const executablePath = findBrowser();
  const args = ['--use-gl=angle', '--use-angle=swiftshader', '--enable-unsafe-swiftshader', ...more];
  return chromium.launch({ ...(executablePath && { executablePath }), args });
}
