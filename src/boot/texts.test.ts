import '../engine/node';
import { expect, it, vi } from 'vitest';
import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';
import { followLanguage, loadTexts } from './texts';

it('loads the texts of the language that was chosen last, even after several quick choices', async () => {
  const { ins } = LangManager;
  const said: string[] = [];
  const yes = () => ins.getTextById('lang_yes');
  ins.language = 'en_US';
  expect([await loadTexts(), yes()]).toEqual([true, 'Confirm']);
  followLanguage();
  EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, said, () => said.push(yes()));
  for (const code of ['de_De', 'zh_CN', 'fr_FR']) ins.chooseLanguage(code);
  expect(said).toEqual(['Confirm', 'Confirm', 'Confirm']);
  await vi.waitFor(() => expect(said.at(-1)).toBe('Confirmer'));
  ins.chooseLanguage('en_US');
  await vi.waitFor(() => expect(yes()).toBe('Confirm'));
});
