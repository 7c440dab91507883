import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { spokenLanguage } from '../core/language';
import { LanguageConfig } from '../core/tables/language_config';
import { loader } from '../engine/loader';

/** File whose texts are loaded. */
let present = '';

let loading = Promise.resolve(true);

/** Loads the texts of the chosen language. They replace those of the previous language. */
export function loadTexts(): Promise<boolean> {
  loading = loading.then(loadNext);
  return loading;
}

async function loadNext(): Promise<boolean> {
  const file = `res/texts/${spokenLanguage()}.bundle.json`;
  if (file === present) return true;
  if (present) loader.unload([present]);
  present = '';
  if (!(await loader.load(file))) return false;
  present = file;
  return true;
}

/** Loads the texts after each change of the language, and then emits `CHANGE_LANGUAGE` again so that the screens update. */
export function followLanguage(): void {
  EventManager.ins.addNotice(EventType.CHANGE_LANGUAGE, followLanguage, async () => {
    const before = present;
    if (!(await loadTexts()) || present === before) return;
    LanguageConfig.ins.init();
    EventManager.ins.emit(EventType.CHANGE_LANGUAGE);
  });
}
