import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';

/** Text ids for the current step on the loading screen. */
export type ProgressLabel = 'lang_configure' | 'lang_resources' | 'lang_music' | 'lang_map' | 'lang_cache' | 'lang_data';

let furthest = 0;

/**
 * Moves the bar of the loading screen within the given number of seconds. `stage` is the progress of the current step, `whole` that of the
 * whole start. The bar never moves back.
 */
export function reportProgress(stage: number, whole: number, label: ProgressLabel, seconds?: number): void {
  furthest = Math.max(furthest, whole);
  EventManager.ins.emit(EventType.LOADING_PROGRESS_UPDATE, stage, furthest, LangManager.ins.getLoadingProgress(label), seconds);
}
