import { features } from '../core/features';
import type { ChapterTaskRow } from '../core/tables/chapter_config';
import { PanelManager } from '../ui/panel_manager';

/** Callback for the end of a scene or of a pop-up. */
export type Next = () => void;

/** Action that the main screen plays in the house. */
export interface TaskAction {
  /** 1: new furniture, 2: a scene of the story, 3: default actions between scenes, 4: a scene of an errand. */
  type: 1 | 2 | 3 | 4;
  /** Id of the furniture, the chapter or the errand. */
  id1?: number | undefined;
  /** Id of the scene. For furniture: 2 if it is placed automatically, 0 if the player chooses its style. */
  id2?: number | undefined;
}

export function actionsOf({ decorate, decoratetype, story }: ChapterTaskRow, chapter: number): TaskAction[] {
  const actions: TaskAction[] = [];
  if (decorate) actions.push({ type: 1, id1: decorate, id2: decoratetype === 2 ? 2 : 0 });
  if (story) actions.push({ type: 2, id1: chapter, id2: story });
  return actions;
}

/** Plays actions on the main screen, in place of those that are still waiting there. */
export function playAtHome(actions: readonly TaskAction[], done?: Next): void {
  PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [actions, done] });
}

/** Moves the camera to the marker of a task. */
export function goToTask(task: ChapterTaskRow): void {
  features.handbook?.putAway();
  PanelManager.ins.openPanel('stage', 'MenuPanel', { panelData: [undefined, undefined, task.id] });
}
