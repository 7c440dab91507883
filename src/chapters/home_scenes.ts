import { features } from '../core/features';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { PanelManager } from '../ui/panel_manager';

/** Runs when a scene or a pop-up is done with. */
export type Next = () => void;

/** What a task shows on the map of the home screen. */
export interface TaskAction {
  /** 1 a piece of furniture, 2 a scene of the story, 3 what goes on between scenes, 4 a scene of an errand. */
  type: 1 | 2 | 3 | 4;
  /** The piece, or the chapter or errand. */
  id1?: number | undefined;
  /** For a piece 2 when it is placed at once, 0 when the player chooses its style; else the scene. */
  id2?: number | undefined;
}

export function actionsOf({ decorate, decoratetype, story }: ChapterTaskRow, chapter: number): TaskAction[] {
  const actions: TaskAction[] = [];
  if (decorate) actions.push({ type: 1, id1: decorate, id2: decoratetype === 2 ? 2 : 0 });
  if (story) actions.push({ type: 2, id1: chapter, id2: story });
  return actions;
}

/** Gives the home screen scenes to play, in place of those that it still has. */
export function playAtHome(actions: readonly TaskAction[], done?: Next): void {
  PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [actions, done] });
}

/** Leads the player to where a task waits. */
export function goToTask(task: ChapterTaskRow): void {
  features.handbook?.putAway();
  PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [undefined, undefined, task.id] });
}
