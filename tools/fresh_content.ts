import { join, relative } from 'node:path';
import { buildContent, stampOf } from './content/run';
import { projectFolder } from './content/step';
import { type StepName, sources, stepNames } from './content/steps';
import { watchFolder } from './watch_folder';

/** Steps that run after the page has reloaded: texts can be read without their font, and names can be checked later. */
const unhurried: readonly StepName[] = ['fonts', 'references'];

/** Builds what the game loads, and builds it again whenever its sources change. */
export class FreshContent {
  /** Steps to run at the next change: their sources have changed, or they have failed. */
  private readonly due = new Set<StepName>();
  private hasChanged = false;
  private isBuilding = false;
  private waiting?: NodeJS.Timeout;
  private afterwards = Promise.resolve();
  private site = '';
  private reload?: () => void;

  /** Builds all steps and returns those that failed. Changes made during the build are remembered for `keep`. */
  async build(): Promise<StepName[]> {
    this.watch();
    const failed = await this.run(stepNames);
    this.site = stampOf(['generated/resources']);
    return failed;
  }

  /** Starts rebuilding after changes. Calls `reload` whenever a file that the game loads has changed. */
  keep(reload: () => void): void {
    this.reload = reload;
    if (this.hasChanged) this.buildSoon();
  }

  private watch(): void {
    const contains = (folder: string, path: string): boolean => path === folder || path.startsWith(`${folder}/`);
    const note = (file: string): void => {
      const path = relative(projectFolder, file).replaceAll('\\', '/');
      const changed = stepNames.filter((name) => sources[name].some((source) => contains(source, path) || contains(path, source)));
      if (!changed.length) return;
      for (const name of changed) this.due.add(name);
      this.hasChanged = true;
      if (this.reload) this.buildSoon();
    };
    for (const folder of ['content', 'tools', 'src']) watchFolder(join(projectFolder, folder), note);
  }

  private buildSoon(): void {
    clearTimeout(this.waiting);
    this.waiting = setTimeout(() => this.buildChanges(), 50);
  }

  private async buildChanges(): Promise<void> {
    if (this.isBuilding) return;
    this.isBuilding = true;
    while (this.hasChanged) {
      this.hasChanged = false;
      const names = new Set([...this.due, 'bundle' as const]);
      for (const name of unhurried) names.delete(name);
      await this.buildAndShow([...names]);
      this.afterwards = this.afterwards.then(() => this.buildAndShow(unhurried));
    }
    this.isBuilding = false;
  }

  private async buildAndShow(names: readonly StepName[]): Promise<void> {
    await this.run(names);
    const site = stampOf(['generated/resources']);
    if (site === this.site) return;
    this.site = site;
    this.reload?.();
  }

  private async run(names: readonly StepName[]): Promise<StepName[]> {
    for (const name of names) this.due.delete(name);
    const failed = await buildContent(names);
    for (const name of failed) this.due.add(name);
    return failed;
  }
}
