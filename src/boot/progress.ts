import { EventManager } from '../core/event_manager';
import { EventType } from '../core/event_type';
import { LangManager } from '../core/lang_manager';

/** What the loading screen says is going on. */
export type ProgressLabel = 'lang_configure' | 'lang_resources' | 'lang_music' | 'lang_map' | 'lang_cache' | 'lang_data';

let furthest = 0;

/**
 * Moves the bar of the loading screen, in so many seconds. `stage` is the share of what is loading now, `whole` that of the whole
 * start, which never goes back.
 */
export function reportProgress(stage: number, whole: number, label: ProgressLabel, seconds?: number): void {
  furthest = Math.max(furthest, whole);
  EventManager.ins.emit(EventType.LOADING_PROGRESS_UPDATE, stage, furthest, LangManager.ins.getLoadingProgress(label), seconds);
}
