import type { IdleActRow, ScriptAction } from '../../src/home/script_config';
import { Problem } from '../../tools/content/step';
import { table } from '../../tools/content/table';
import { spotBefore } from '../world/floor';
import { readScenes, type Scene, SceneTexts, type Step, writtenChapters } from '../world/scenes';
import { type Task, tasks } from '../world/sheets';

/* Scripts for everything that characters do on the map. */

/** A script with the number by which other tables refer to it. */
interface Script {
  id: number;
  steps: readonly Step[];
}

type Actions = Record<number, ScriptAction>;

/** Returns one row per instruction, in the order in which they run. */
function actions(scripts: readonly Script[]): Actions {
  const rows = [...scripts]
    .sort((a, b) => a.id - b.id)
    .flatMap(({ id, steps }) => steps.map(({ instruction, parameters }) => ({ mainid: id, instruction, parameters })));
  return Object.fromEntries(
    rows.map(({ parameters, ...row }, at) => [at + 1, { id: at + 1, ...row, ...(parameters.length && { parameters }) }]),
  );
}

const scriptOf = ({ name, steps }: Scene): Script => ({ id: Number(name), steps });

// The story

export const storyTable = table(
  'config/script_main',
  Object.fromEntries(writtenChapters().map((id) => [id, { id, director: actions(readScenes(`scenes-${id}.md`, 'Story').map(scriptOf)) }])),
);

/** Changes that the story makes to the house. The game applies them again at each start, but doesn't play the scenes again. */
export const storyChangeTable = table(
  'config/script_change',
  Object.fromEntries(
    Object.entries(storyTable.rows).map(([id, { director }]) => [
      id,
      { id: Number(id), director: Object.fromEntries(Object.entries(director).filter(([, it]) => it.instruction?.startsWith('map_'))) },
    ]),
  ),
);

/** Scenes of the errands. */
export const errandScriptTable = table(
  'config/script_side',
  Object.fromEntries(
    readScenes('errands.md', 'Errand').map(({ name, steps }) => [name, { id: Number(name), side_director: actions([{ id: 1, steps }]) }]),
  ),
);

// Between the scenes of the story

const moments = readScenes('moments.md', 'Moment');

/** Returns the numbers of a chapter's moments, which are small scenes that play until the next task is done. */
export const momentsOf = (chapter: number): number[] =>
  moments.filter((moment) => moment.chapter === chapter).map(({ name }) => Number(name));

/** Returns a script in which a character comes to a new piece of furniture and makes a remark about it. */
function remark(task: Task): Script[] {
  if (!task.aside) return [];
  const { who, at = spotBefore(task.slot), words } = task.aside;
  const fail = (reason: string): Problem => new Problem('content/world/tasks.tsv', `task ${task.chapter}_${task.id}`, reason);
  if (!at) throw fail(`there is no free place in front of ${task.slot}. Give one in the column aside, such as john 2114,7990: …`);
  const text = new SceneTexts(`scenes-${task.chapter}.md`, `After the task: ${task.title}`).keyOf(words, fail);
  const steps: Step[] = [
    { instruction: 'character_create', parameters: [who, String(at.x), String(at.y)] },
    { instruction: 'wait', parameters: [] },
    { instruction: 'character_show', parameters: [who, '300'] },
    { instruction: 'wait', parameters: [] },
    { instruction: 'character_talk', parameters: [who, '1', '1800', text] },
    { instruction: 'wait', parameters: [] },
    { instruction: 'end', parameters: [] },
  ];
  return [{ id: 100 + task.id, steps }];
}

function betweenScenes(chapter: number): Script[] {
  const own = moments.filter((moment) => moment.chapter === chapter).map(scriptOf);
  const remarks = tasks.filter((task) => task.chapter === chapter).flatMap(remark);
  return [...own, ...remarks.filter(({ id }) => !own.some((moment) => moment.id === id))];
}

export const momentTable = table(
  'config/script_default',
  Object.fromEntries(writtenChapters().map((id) => [id, { id, directorDefault: actions(betweenScenes(id)) }])),
);

// Habits, when nothing else happens

/** The habits of the Duke in his costume as a king belong to the Duke. Their numbers follow those of his own habits. */
const costumes: Record<string, { wearer: string; from: number }> = { duke1: { wearer: 'duke', from: 100 } };

export const habits = readScenes('idle.md').map((scene) => {
  const [who = '', number] = scene.name.split(' ');
  const costume = costumes[who];
  return { scene, who: costume?.wearer ?? who, id: Number(number) + (costume?.from ?? 0) };
});

export const habitTable = table(
  'config/script_ai',
  Object.fromEntries(
    [...new Set(habits.map(({ who }) => who))].map((who) => [
      who,
      {
        characterID: who,
        directorAI: actions(habits.filter((habit) => habit.who === who).map(({ id, scene }) => ({ id, steps: scene.steps }))),
      },
    ]),
  ),
);

type Rule = Pick<IdleActRow, 'condition' | 'endcondition' | 'interaction'>;

/** Reads a rule such as "from 1:5-1 and 1:5-9 until 1:14-1, again from 2:14; with duke." */
function rulesOf({ rule, file, line }: Scene): Rule[] {
  const [times = '', company] = rule.replace(/\.$/, '').split('; with ');
  const interaction = company?.split(/, | and /);
  return times.split(', again ').map((time) => {
    const [, from, until] = /^from (.+?)(?: until (.+))?$/.exec(time) ?? [];
    const list = (conditions: string): string[] => conditions.split(' and ');
    const all = [...(from ? list(from) : []), ...(until ? list(until) : [])];
    if (!all.length || !all.every((it) => /^(1:\d+-\d+|[23]:\d+)$/.test(it)))
      throw new Problem(file, `line ${line}`, `can't read the rule "${rule}". Write it like "from 1:5-1 until 1:14-1"`);
    return { condition: list(from!), ...(until && { endcondition: list(until) }), ...(interaction && { interaction }) };
  });
}

const rules = habits.flatMap(({ scene, who, id }) =>
  rulesOf(scene).map((rule) => ({ character: who, type: rule.interaction ? 2 : 1, ...rule, scriptid: id })),
);

export const habitRuleTable = table<IdleActRow>(
  'config/script_ai_act',
  Object.fromEntries(rules.map((rule, at) => [at + 1, { id: at + 1, ...rule }])),
);
