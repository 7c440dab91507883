import '../home';
import { ChapterRecord } from '../chapters/chapter_record';
import { DataManager } from '../core/records';
import { ChapterConfig } from '../core/tables/chapter_config';
import { clock, timers } from '../engine/clock';
import { loader } from '../engine/loader';
import { MapManager, type MenuMapComp, type ScriptAction, ScriptMainConfig } from '../home';
import { pictures } from '../home/ground/house_pictures';
import { ScriptPlayer, scriptState } from '../stories';
import { packages, root } from '../toolkit';
import { PanelManager } from '../ui/panel_manager';
import { registerPanels } from '../ui/panel_registry';

/** Milliseconds per step, and between two pictures of characters who move. */
const [frame, moment] = [50, 900];
/** Milliseconds without a finished line after which the next finished line gets a picture. */
const pause = 300;
/** Maximum time in milliseconds to wait for the house's pictures. */
const patience = 400;
/** Stories of tasks are numbered from here: story 103 belongs to task 3. */
const firstOfTasks = 100;

declare global {
  /** Continues the scene until there is something new to see. Resolves to false after the end of the scene. */
  var nextPicture: (() => Promise<boolean>) | undefined;
}

export type StoryKind = 'story' | 'moment' | 'errand' | 'idle';

/**
 * Returns the actions of a scene: from the chapter's story, from its default actions between scenes (`moment`), from an errand, or from a
 * character's idle acts.
 */
function actionsOf(kind: StoryKind, chapter: number, name: string): readonly ScriptAction[] | undefined {
  const { ins: scripts } = ScriptMainConfig;
  const [who = '', script] = name.split('-');
  if (kind === 'story') return scripts.getCfgByChapterID(chapter, Number(name));
  if (kind === 'moment') return scripts.getDefaultCfgByChapterID(chapter, Number(name));
  return kind === 'errand' ? scripts.getSideCfgByChapterID(Number(name), 1) : scripts.getAICfgByCharacterID(who, Number(script));
}

/** Prepares a scene for `npm run look`, with the house in its state at that time. */
export async function showStory(kind: StoryKind, chapter: number, name: string): Promise<void> {
  await loader.load('res/tables.bundle.json');
  await registerPanels();
  for (const id of ['MenuPanel', 'CommonSignPanel', 'CommonTransitionPanel'] as const)
    await PanelManager.ins.getPanelInfoById(id)!.pkg.load();
  const task = Number(name) - firstOfTasks;
  const done = ChapterConfig.ins.getAllChapterTaskById(chapter)!.flatMap(({ id }) => (id < task ? [id] : []));
  Object.assign(DataManager.inst.getDataRecorde(ChapterRecord.key), { mainChapterID: chapter, chapterTaskIdArr: done, taskOpenIdArr: [] });
  Object.assign(DataManager.inst.getDataRecorde('local_lv'), { level: chapter });
  await ScriptMainConfig.ins.load({ story: chapter, moment: chapter, errand: 'errands' as const, idle: 'idle' as const }[kind]);
  await MapManager.inst.loadMap();
  const view = packages.create('Home', 'MenuMapComp') as MenuMapComp;
  view.setSize(root.width, root.height);
  root.addChild(view);
  view.m_comp_map.m_comp_map_subgrade.renderMap();
  const actions = actionsOf(kind, chapter, name);
  const place = kind === 'story' || kind === 'moment' ? ` in chapter ${chapter}. Use --chapter for another chapter` : '';
  if (!actions) throw new Error(`There is no scene ${kind}/${name}${place}.`);
  const state = kind === 'story' || kind === 'errand' ? scriptState.story : scriptState.between;
  if (state === scriptState.between) lookAtPeople(view, actions);
  globalThis.nextPicture = film(view, actions, state);
}

/** Points the camera at the places of all characters, because scenes between the stories don't move the camera. */
function lookAtPeople(view: MenuMapComp, actions: readonly ScriptAction[]): void {
  const places = actions.flatMap(({ instruction = '', parameters = [] }) =>
    /^character_(create|move)$/.test(instruction) ? [parameters.slice(1).map(Number)] : [],
  );
  const [x = 0, y = 0] = [0, 1].map((axis) => {
    const all = places.map((place) => place[axis]!);
    return (Math.min(...all) + Math.max(...all)) / 2;
  });
  void MapManager.inst.moveCameraToPos(view.m_comp_map, x, y, 0);
  view.updateShowArea();
}

function film(view: MenuMapComp, actions: readonly ScriptAction[], state: number): () => Promise<boolean> {
  let isOver = false;
  /** Times of the last picture and of the last finished line. */
  let [seen, read] = [clock.now, clock.now];
  const { m_comp_dialogue: dialogue } = view;
  const step = async (milliseconds: number): Promise<void> => {
    clock.paused = false;
    clock.step(milliseconds);
    clock.paused = true;
    await new Promise((resolve) => setTimeout(resolve));
    while (!loader.idle) await new Promise(requestAnimationFrame);
  };
  new ScriptPlayer(view).showMapCtrl('look', actions, () => (isOver = true), state === scriptState.story, state);
  return async () => {
    while (!isOver) {
      await step(frame);
      if (PanelManager.ins.isShowing('CommonSignPanel')) PanelManager.ins.getPanelById('CommonSignPanel')?.fire('click');
      const speaks = dialogue.visible && dialogue.m_ctrl_direction.selectedIndex < 2;
      const isRead = speaks && dialogue.m_graph_next.visible;
      const isNew = speaks ? isRead && clock.now - read > pause : clock.now - seen > moment;
      if (isNew) {
        // Wait for the pictures that have just come into view.
        for (let wait = 0; wait < patience && !pictures.isComplete; wait += frame / 5) await step(frame / 5);
        await new Promise(requestAnimationFrame);
        seen = clock.now;
      }
      if (isRead) read = clock.now;
      if (speaks) timers.once(1, {}, () => root.fire('click'));
      if (isNew) return true;
    }
    return false;
  };
}
