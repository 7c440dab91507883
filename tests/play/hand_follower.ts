import type { Found } from '../../src/inspect';
import { type Game, patience } from './browser';

type Point = [x: number, y: number];

interface Lesson {
  done: number[];
  setting: number | undefined;
  step: number | undefined;
}

const panel = 'GuidePanel';
/** Milliseconds after which every animation on the screen has ended. */
const settling = 1300;
/** Milliseconds in which the tutorial's hand shows a drag at least once. */
const movement = 2400;

const middleOf = ({ x, y, width, height }: Found): Point => [x + width / 2, y + height / 2];

/** Plays the tutorial by doing only what its hand shows. */
export class HandFollower {
  constructor(private readonly game: Game) {}

  async lesson(): Promise<Lesson> {
    const record = await this.game.page.evaluate(() => inspect.record('local_guide'));
    return { done: record.guideComplete as number[], setting: record.curSettingId as number, step: record.curStepId as number };
  }

  /** Taps through the opening story until the first lesson begins. */
  async seeStory(): Promise<void> {
    const { width, height } = this.game.page.viewportSize()!;
    await this.until('the first lesson', async () => {
      if (await this.game.find(panel)) return true;
      const skip = await this.game.find('MenuPanel/comp_map/btn_skip');
      await this.game.page.touchscreen.tap(...(skip?.visible && skip.touchable ? middleOf(skip) : ([width / 2, height / 2] as Point)));
      return false;
    });
  }

  /** Waits for the next hint of the tutorial and follows it. Returns false when the lesson `last` is complete. */
  async follow(last: number): Promise<boolean> {
    let goesOn = true;
    await this.until(`a hint on the way to the end of lesson ${last}`, async () => {
      goesOn = !(await this.lesson()).done.includes(last);
      return !goesOn || this.doNext();
    });
    return goesOn;
  }

  private async doNext(): Promise<boolean> {
    if (!(await this.game.find(panel))) return false;
    const [hole, screen, hand] = await Promise.all(
      ['graph_clickMask', 'graph_clickAll', 'comp_hand'].map((name) => this.game.find(`${panel}/${name}`)),
    );
    const takes = (area: Found | null | undefined) => area?.visible && area.touchable;
    const { touchscreen } = this.game.page;
    if (takes(hole)) {
      await this.pass(settling);
      // The hand moves along with the object that it points at.
      const settled = await this.game.find(`${panel}/comp_hand`);
      if (settled) await touchscreen.tap(...middleOf(settled));
    } else if (takes(screen)) {
      await this.pass(settling);
      await touchscreen.tap(5, this.game.page.viewportSize()!.height / 2);
    } else if (hand?.visible) await this.drag();
    else return false;
    return true;
  }

  private async drag(): Promise<void> {
    const way = await this.game.page.evaluate(
      ([path, time]) => {
        const places: Found[] = [];
        for (let passed = 0; passed < time; passed += 50) {
          inspect.pass(50);
          const hand = inspect.find(path);
          if (hand) places.push(hand);
        }
        return places;
      },
      [`${panel}/comp_hand`, movement] as const,
    );
    const points = way.map(middleOf);
    const leap = (index: number): number =>
      index ? Math.hypot(points[index]![0] - points[index - 1]![0], points[index]![1] - points[index - 1]![1]) : 0;
    // The hand jumps from the end of the drag back to its start.
    const start = points.reduce((best, _point, index) => (leap(index) > leap(best) ? index : best), 0);
    if (!start) return;
    const { mouse } = this.game.page;
    await mouse.move(...points[start]!);
    await mouse.down();
    await mouse.move(...points[start - 1]!, { steps: 5 });
    await mouse.up();
  }

  private async until(what: string, happens: () => Promise<boolean>): Promise<void> {
    const end = Date.now() + 2 * patience;
    while (!(await happens())) {
      if (Date.now() > end) {
        const lesson = JSON.stringify(await this.lesson());
        throw new Error(
          `Waited ${(2 * patience) / 1000} s without success for ${what}. ${await this.game.openPanels()}. Lesson record: ${lesson}`,
        );
      }
      await this.pass(300);
      await this.game.frames(1);
    }
    await this.pass(400);
    await this.game.frames(1);
  }

  private async pass(milliseconds: number): Promise<void> {
    await this.game.page.evaluate((time) => inspect.pass(time), milliseconds);
  }
}
