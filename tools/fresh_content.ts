import { join, relative } from 'node:path';
import { buildContent, stampOf } from './content/run';
import { projectFolder } from './content/step';
import { type StepName, sources, stepNames } from './content/steps';
import { watchFolder } from './watch_folder';

/** Nothing waits for these: a text can be read without its font, and names are checked as well afterwards. */
const unhurried: readonly StepName[] = ['fonts', 'references'];

/** What the game loads, built again whenever its sources change. */
export class FreshContent {
  /** Steps to run at the next change: their sources have changed, or they have failed. */
  private readonly due = new Set<StepName>();
  private hasChanged = false;
  private isBuilding = false;
  private waiting?: NodeJS.Timeout;
  private afterwards = Promise.resolve();
  private site = '';
  private reload?: () => void;

  /** Builds everything, and answers the steps that failed. What is edited meanwhile is not missed. */
  async build(): Promise<StepName[]> {
    this.watch();
    const failed = await this.run(stepNames);
    this.site = stampOf(['generated/resources']);
    return failed;
  }

  /** From now on, `reload` is called when something has changed that the game loads. */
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
