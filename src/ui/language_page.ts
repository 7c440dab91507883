import { LangManager } from '../core/lang_manager';
import type { Controller } from '../toolkit';

/** Components whose art carries words have a page for each language. */
export function showLanguage(...controllers: readonly Controller[]): void {
  for (const controller of controllers) controller.selectedPage = LangManager.ins.language ?? '';
}
