import { readdirSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { Problem, projectFolder } from '../content/step';

/** A hand-written class of a component. */
export interface ViewClass {
  name: string;
  /** Path from the project's folder, without its ending. */
  module: string;
}

/** Hand-written classes by package folder and component name, such as `Common/CommonCloseBtn`. */
export type ViewClasses = Map<string, ViewClass>;

/** Finds all classes that extend a generated class, directly or through a mixin: `extends growing(UI_Close)`. */
export function findViewClasses(problems: Problem[]): ViewClasses {
  const folder = join(projectFolder, 'src');
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) => /(?<!\.test|\.d)\.ts$/.test(file));
  const classes: ViewClasses = new Map();
  for (const file of files) {
    const module = relative(projectFolder, join(folder, file)).replaceAll('\\', '/');
    addViewClasses(classes, module, readFileSync(join(folder, file), 'utf8'), problems);
  }
  return classes;
}

export function addViewClasses(classes: ViewClasses, file: string, code: string, problems: Problem[]): void {
  if (!code.includes('@views/')) return;
  /** Components by the names under which this module has imported their classes. */
  const imported = new Map<string, string>();
  for (const [, names, folder] of code.matchAll(/import\s+(?:type\s+)?\{([^}]*)\}\s+from\s+'@views\/(\w+)'/g))
    for (const [, view, alias] of names!.matchAll(/\bUI_(\w+)(?:\s+as\s+(\w+))?/g))
      imported.set(alias ?? `UI_${view}`, `${folder}/${view}`);

  for (const [, exported, name, base] of code.matchAll(
    /^(export\s+)?(?:default\s+)?(?:abstract\s+)?class\s+(\w+)\s+extends\s+(?:\w+\()*(\w+)/gm,
  )) {
    const component = imported.get(base!);
    if (!component) continue;
    const known = classes.get(component);
    if (known)
      problems.push(new Problem(file, name!, `${known.module}.ts already has the class for ${component}. A component can only have one.`));
    else if (!exported) problems.push(new Problem(file, name!, 'must be exported, so that the toolkit can build it'));
    else classes.set(component, { name: name!, module: file.replace(/\.ts$/, '') });
  }
}
