import '../engine/node';

import { beforeEach, describe, expect, it, vi } from 'vitest';
import { MDebug } from '../core/debug';
import { ChapterConfig } from '../core/tables/chapter_config';
import { tweens } from '../engine/clock';
import { loader } from '../engine/loader';
import { MapManager, type ScriptAction, ScriptMainConfig } from '../home';
import { PanelManager } from '../ui/panel_manager';
import { RoleManager } from '../wardrobe';
import type { CommonSignPanel } from './common_sign_panel';
import type { Side } from './dialogue/map_dialogue_role_comp';
import { begin, player, tick, view } from './fixture';
import { scriptState } from './script_player';

/** Maximum length of a scene, in tenths of a second. */
const patience = 3000;
const { ins: scripts } = ScriptMainConfig;
const chapters = Object.keys(ChapterConfig.ins.getAllChapterCfg()).map(Number);

/** Logged warnings and errors, such as those about missing characters and effects. */
const faults: string[] = [];
for (const kind of ['warn', 'error'] as const) {
  vi.spyOn(MDebug, kind).mockImplementation((...told) => void faults.push(told.join(' ')));
}
beforeEach(() => void faults.splice(0));

/** Heights in pixels of a speech bubble, and of a head down to the shoulders. */
const [bubble, head] = [92, 100];
const talk = vi.spyOn(view.m_comp_dialogue, 'showTalk');

/** Returns the characters who speak while the button for skipping the scene covers their face or their bubble. */
function underButton(): string[] {
  const { m_comp_map: map, m_comp_dialogue: dialogue, m_btn_skip: button } = view;
  const speaker = dialogue.visible && dialogue.m_ctrl_direction.selectedIndex < 2 && talk.mock.lastCall?.[0];
  const layer = map.m_comp_map_building;
  return Object.keys(loader.get<object>('res/config/character.json')!).filter((id) => {
    const { sk, dialogue: speech } = layer.getRole(id, scriptState.story) ?? {};
    if (!sk || sk.alpha < 1) return false;
    const top = sk.y - RoleManager.inst.getRoleByID(id)!.talkPos + bubble;
    const places = [
      ...(speech ? [[speech.x, speech.y, speech.width, speech.height]] : []),
      ...(id === speaker ? [[sk.x - head / 2, top, head, head]] : []),
    ] as [number, number, number, number][];
    return places.some(([x, y, width, height]) => {
      const [from, to] = [layer.localTo(button, x, y), layer.localTo(button, x + width, y + height)];
      return from.x < button.width && to.x > 0 && from.y < button.height && to.y > 0;
    });
  });
}

async function play(name: string, actions: readonly ScriptAction[], state: number): Promise<void> {
  const over = vi.fn();
  const hidden = new Set<string>();
  player.showMapCtrl(name, actions, over, state === scriptState.story, state);
  for (let time = 0; !over.mock.calls.length && time < patience; time++) {
    await tick();
    if (state === scriptState.story && !tweens.isRunning(view.m_comp_map)) for (const who of underButton()) hidden.add(who);
  }
  for (const who of hidden) faults.push(`${name}: ${who} speaks under "Skip"`);
  if (!over.mock.calls.length) faults.push(`${name} has no end`);
  player.stop();
}

/** Starts the game with all tasks of this chapter done. */
function beginIn(chapter: number): void {
  const done = ChapterConfig.ins.getAllChapterTaskById(chapter)!.map(({ id }) => id);
  begin({ local_chapter: { mainChapterID: chapter, chapterTaskIdArr: done, taskOpenIdArr: [] } });
}

describe('scripts', () => {
  it.each(chapters)('run without faults in chapter %i', async (chapter) => {
    beginIn(chapter);
    for (const [id, actions] of scripts.getCfgByCID(chapter)!) await play(`story ${chapter}_${id}`, actions, scriptState.story);
    const { tasks, ...row } = ChapterConfig.ins.getMainChapterCfgById(chapter)!;
    const moments = [row.startstoryscript, row.endstoryscript, ...Object.values(tasks).map((task) => task.storyscript)];
    for (const id of moments) {
      if (id) await play(`moment ${chapter}_${id}`, scripts.getDefaultCfgByChapterID(chapter, id)!, scriptState.between);
    }
    expect(faults).toEqual([]);
  });

  it('run without faults in errands', async () => {
    beginIn(chapters.length);
    const errands = Object.keys(loader.get<object>('res/config/script_side.json')!).map(Number);
    for (const chain of errands) await play(`errand ${chain}`, scripts.getSideCfgByChapterID(chain, 1)!, scriptState.story);
    expect(faults).toEqual([]);
  });

  it.each(Object.keys(loader.get<object>('res/config/script_ai.json')!))('run without faults in idle acts of %s', async (person) => {
    beginIn(chapters.length);
    for (const { type, scriptid } of scripts.getAIActCfgsByCharacterID(person)!) {
      await play(`${person} ${scriptid}`, scripts.getAICfgByCharacterID(person, scriptid)!, type + 1);
    }
    expect(faults).toEqual([]);
  });
});

it('removes the weather at the end of its scene', async () => {
  begin();
  const { content } = view.m_comp_map.m_comp_map_building;
  const before = content.children.length;
  const actions = [
    { id: 1, instruction: 'playVFX', parameters: ['rain', '2000', '5000', '1'] },
    { id: 2, instruction: 'wait_time', parameters: ['1000'] },
  ];
  player.showMapCtrl('weather', actions, undefined, false, scriptState.story);
  for (let time = 0; time < 5; time++) await tick();
  expect(content.children.length).toBe(before + 1);
  for (let time = 0; time < 22; time++) await tick();
  expect(content.children.length).toBe(before);
});

it('lets Eileen hold an object on the map and in dialogues until she is created again without it', async () => {
  begin();
  const lines = [
    'character_create eileen,2190,5330,umbrella',
    'wait',
    'dialogue_join left,eileen,impression_normal,100',
    'wait_time 1000',
    'character_create eileen,2150,3480',
    'wait_time 1000',
  ];
  const actions = lines.map((line, index) => {
    const [instruction, parameters] = line.split(' ');
    return { id: index + 1, instruction: instruction!, parameters: parameters?.split(',') ?? [] };
  });
  const inHand = () => {
    const onMap = view.m_comp_map.m_comp_map_building.getRole('eileen', scriptState.story);
    return [onMap, view.m_comp_dialogue.getRole('eileen')?.model].map((model) => model!.sk!.slot('item_l')!.replacement !== null);
  };
  player.showMapCtrl('umbrella', actions, undefined, false, scriptState.story);
  for (let time = 0; time < 8; time++) await tick();
  expect(inHand()).toEqual([true, true]);
  for (let time = 0; time < 10; time++) await tick();
  expect(inHand()).toEqual([false, false]);
  player.stop();
});

describe('people in a dialogue', () => {
  const { m_comp_dialogue: dialogue } = view;
  const pass = async (tenths: number): Promise<void> => {
    for (let time = 0; time < tenths; time++) await tick();
  };
  async function gather(sides: Record<Side, readonly string[]>): Promise<void> {
    player.stop();
    void dialogue.showDialogue();
    for (const side of ['left', 'right'] as const) for (const id of sides[side]) void dialogue.joinRole(id, side, 'impression_normal', 100);
    await pass(12);
  }

  it.each([
    [
      ['john', 'mary'],
      ['lily', 'vivian'],
    ],
    [['john'], ['lily', 'vivian', 'joe']],
    [
      ['john', 'mary', 'bob'],
      ['lily', 'vivian'],
    ],
    [
      ['john', 'mary', 'bob'],
      ['lily', 'vivian', 'joe'],
    ],
  ])('leave room for all faces: %s and %s', async (left, right) => {
    await gather({ left, right });
    const places = [...left, ...right].map((id) => {
      const row = left.includes(id) ? dialogue.m_comp_role_left : dialogue.m_comp_role_right;
      return row.localTo(dialogue, dialogue.getRole(id)!.model.sk!.x, 0).x / row.scaleX;
    });
    places.sort((a, b) => a - b);
    expect(Math.min(...places.slice(1).map((place, index) => place - places[index]!))).toBeGreaterThan(160);
  });

  it('stand behind the speaker', async () => {
    await gather({ left: ['john', 'mary'], right: ['lily', 'vivian'] });
    const { m_comp_role_left: left, m_comp_role_right: right } = dialogue;
    for (const speaker of ['vivian', 'mary', 'lily']) {
      const [row, other] = left.getRole(speaker) ? [left, right] : [right, left];
      const line = dialogue.showTalk(speaker, 'impression_normal', 'task3-5');
      expect(dialogue.getNodeIndex(row)).toBeGreaterThan(dialogue.getNodeIndex(other));
      await pass(3);
      await line;
    }
  });

  it('have a text box only while one of them speaks', async () => {
    await gather({ left: ['john'], right: [] });
    const line = dialogue.showTalk('john', 'impression_normal', 'task3-5');
    expect(dialogue.m_img_box.alpha).toBe(1);
    await pass(3);
    await line;
    await pass(7);
    expect(dialogue.m_img_box.alpha).toBe(0);
  });

  it('keep their distance from the edges on screens of any height, also when the height changes', async () => {
    const { width, height } = view;
    const { m_comp_role_right: people, m_img_box: box } = dialogue;
    const places = () => [dialogue.width - people.x, dialogue.height - people.y, dialogue.height - box.y];
    await gather({ left: [], right: ['john'] });
    const usual = places();
    view.setSize(width + 100, height + 320);
    const changed = places();
    await gather({ left: [], right: ['john'] });
    const anew = places();
    view.setSize(width, height);
    expect([changed, anew]).toEqual([usual, usual]);
  });
});

it('shows the pen and the signature each time that a deed is signed', async () => {
  begin();
  const { ins: panels } = PanelManager;
  for (let showing = 0; showing < 2; showing++) {
    panels.openPanel('top', 'CommonSignPanel');
    await tick();
    const { m_loader_sign: signature, m_img_pen: pen } = panels.getPanelById<CommonSignPanel>('CommonSignPanel')!;
    let isWritten = false;
    while (panels.isShowing('CommonSignPanel')) {
      isWritten ||= [signature, pen].every(({ visible, alpha }) => visible && alpha === 1);
      await tick();
    }
    expect(isWritten).toBe(true);
  }
});

it.each([
  ['mainhall_floor1', 4525, 3371],
  ['swimpool_newfloor0', 8918, 3726],
  ['gardenDown_path0', 1319, 5170],
])('draws characters in front of %s', async (floor, x, y) => {
  beginIn(chapters.length);
  const { m_comp_map_building: layer } = view.m_comp_map;
  let over = false;
  void layer.addRole('john', x, y, scriptState.story).then(() => (over = true));
  while (!over) await tick();
  expect(layer.getNodeIndex(layer.getRole('john', scriptState.story)!.sk!)).toBeGreaterThan(layer.getNodeIndex(layer.pieceOf(floor)!));
});

/** Returns the saved state of the furniture. */
const house = () => {
  const { inst: map } = MapManager;
  const slots = Object.values(map.getMapCfgByID(1)!.map).map((slot) => [
    slot.ui_name,
    map.checkHideUI(1, slot.ui_name),
    map.getChangeUI(1, slot.ui_name),
  ]);
  return { slots, owned: JSON.parse(JSON.stringify(map.record.unlockUI)) };
};
const scenesWithFurniture = chapters.flatMap((chapter) =>
  [...scripts.getCfgByCID(chapter)!].flatMap(([id, actions]) =>
    actions.some(({ instruction }) => instruction?.startsWith('map_')) ? [[chapter, id] as const] : [],
  ),
);

it.each(scenesWithFurniture)('leaves the same house whether story %i_%i is watched or skipped', async (chapter, id) => {
  const actions = scripts.getCfgByChapterID(chapter, id)!;
  beginIn(chapter);
  const before = house();
  await play('watched', actions, scriptState.story);
  const watched = house();
  expect(watched).not.toEqual(before);
  for (const moment of [0, 40, 120]) {
    beginIn(chapter);
    player.showMapCtrl('skipped', actions, undefined, true);
    for (let time = 0; time < moment; time++) await tick();
    player.skipAction();
    for (let time = 0; time < 100; time++) await tick();
    expect(house()).toEqual(watched);
  }
});
