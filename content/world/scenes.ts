import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { Problem, projectFolder } from '../../tools/content/step';
import { readTexts, type Text } from '../../tools/content/text_files';
import { faultIn } from './instructions';

/** An instruction as the game runs it. Keys of texts replace the spoken words. */
export interface Step {
  instruction: string;
  parameters: string[];
}

/** A scene. `scenes-1.md` explains the format. */
export interface Scene {
  /** Name from the heading, such as "103" of "Story 103: Sign the guest book", or "john 2". */
  name: string;
  /** Number in the last chapter heading above the scene, or 0 without one. */
  chapter: number;
  /** For idle scenes: the part of the story in which the game may play them. */
  rule: string;
  /** Path from the project's root. `line` is the line of the heading. */
  file: string;
  line: number;
  steps: Step[];
}

const folder = 'content/world';

/** Instructions with spoken words, and the index of the words among the parameters. */
const spoken: Record<string, number> = { character_talk: 3, mask: 2, dialogue_talk: 2 };

/** Reads all scenes of a file whose headings begin with `kind`. The rest of the heading up to the colon is the scene's name. */
export function readScenes(file: string, kind = ''): Scene[] {
  const scenes: Scene[] = [];
  let chapter = 0;
  let scene: Scene | undefined;
  let said: SceneTexts | undefined;
  let inScript = false;
  const path = `${folder}/${file}`;
  for (const [index, line] of readFileSync(join(projectFolder, path), 'utf8').split(/\r?\n/).entries()) {
    const fail = (reason: string): Problem => new Problem(path, `line ${index + 1}`, reason);
    const heading = inScript ? undefined : /^##+ (.+)$/.exec(line)?.[1];
    if (heading !== undefined) {
      chapter = Number(/^Chapter (\d+):/.exec(heading)?.[1] ?? chapter);
      const name = heading.startsWith(kind) ? /^([\w ]+):/.exec(heading.slice(kind.length).trim())?.[1] : undefined;
      scene = name && !heading.startsWith('Chapter') ? { name, chapter, rule: '', file: path, line: index + 1, steps: [] } : undefined;
      if (scene) scenes.push(scene);
      said = new SceneTexts(file, heading);
    } else if (line.startsWith('```')) inScript = !inScript;
    else if (!scene || !said) continue;
    else if (line.startsWith('Rule: ')) scene.rule = line.slice('Rule: '.length);
    else if (inScript && line.trim()) {
      const step = readStep(line, fail);
      const fault = faultIn(step.instruction, step.parameters);
      if (fault) throw fail(fault);
      scene.steps.push(said.translate(step, fail));
    }
  }
  for (const it of scenes) {
    if (it.steps.at(-1)?.instruction !== 'end') throw new Problem(path, `line ${it.line}`, `the scene ${it.name} must end with "> end"`);
    it.steps = withGestures(it.steps);
  }
  return scenes;
}

/** Shows the expression of each speaker on the map too, unless they sit, walk or are hidden. */
function withGestures(steps: readonly Step[]): Step[] {
  const [here, busy] = [new Set<string>(), new Set<string>()];
  return steps.flatMap((step, at): Step[] => {
    const [who = '', face = ''] = step.parameters;
    if (step.instruction === 'character_show') here.add(who);
    else if (/^character_(create|hide|delete)$/.test(step.instruction)) here.delete(who);
    if (step.instruction === 'character_create') busy.delete(who);
    else if (step.instruction === 'character_changemovement') busy.add(who);
    else if (step.instruction === 'character_move') busy[steps[at + 1]?.instruction === 'wait' ? 'delete' : 'add'](who);
    if (step.instruction !== 'dialogue_talk' || face === 'impression_normal' || !here.has(who) || busy.has(who)) return [step];
    return [{ instruction: 'character_playmovement', parameters: [who, face] }, step];
  });
}

/** Reads `> instruction parameters` or `person face: words`. */
function readStep(line: string, fail: (reason: string) => Problem): Step {
  const order = /^> (\w+)(?: (.+))?$/.exec(line);
  if (order) {
    const parameters = [...(order[2] ?? '').matchAll(/"([^"]*)"|([^,]+)/g)].map(([, words, plain]) => words ?? plain!.trim());
    return { instruction: order[1]!, parameters };
  }
  const [, who, face, words] = /^(\w+) (\w+): (.+)$/.exec(line) ?? [];
  if (!who || !face || !words)
    throw fail(`can't read "${line}". Write an instruction (> wait_time 500) or a line (john happy: Good evening.)`);
  return { instruction: 'dialogue_talk', parameters: [who, `impression_${face}`, words] };
}

let texts: readonly Text[] | undefined;

/** Finds the keys of the words that a scene speaks. Words that occur twice have two entries, which are used in their order. */
export class SceneTexts {
  private readonly free: Text[];
  /** File and section in which the texts are. */
  private readonly place: string;

  constructor(scenes: string, heading: string) {
    // `scenes-7.md` has its texts in `07.ini`, all others in a file of the same name.
    const file = `${basename(scenes, '.md')
      .replace(/^scenes-(?=\d+$)/, '')
      .padStart(2, '0')}.ini`;
    this.place = `content/texts/scenes/${file} under "; ${heading}"`;
    texts ??= readTexts(join(projectFolder, 'content/texts/scenes'));
    this.free = texts.filter((text) => text.section === heading && basename(text.file) === file);
  }

  translate({ instruction, parameters }: Step, fail: (reason: string) => Problem): Step {
    const at = spoken[instruction];
    const words = at === undefined ? undefined : parameters[at];
    if (at === undefined || words === undefined) return { instruction, parameters };
    return { instruction, parameters: parameters.with(at, this.keyOf(words, fail)) };
  }

  keyOf(words: string, fail: (reason: string) => Problem): string {
    const entry = this.free.findIndex((text) => text.says.en_US === words);
    if (entry < 0) throw fail(`"${words}" has no entry of its own in ${this.place}`);
    return this.free.splice(entry, 1)[0]!.key;
  }
}

/** Returns the numbers of the chapters that have a scenes file. */
export function writtenChapters(): number[] {
  const numbers = readdirSync(join(projectFolder, folder)).flatMap((file) => /^scenes-(\d+)\.md$/.exec(file)?.[1] ?? []);
  return numbers.map(Number).sort((a, b) => a - b);
}
