import { LangManager } from '../core/lang_manager';
import type { Controller } from '../toolkit';

/** Selects the page of the current language, in components whose pictures contain words. */
export function showLanguage(...controllers: readonly Controller[]): void {
  for (const controller of controllers) controller.selectedPage = LangManager.ins.language ?? '';
}
