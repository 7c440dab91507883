import { WaitFrame } from '../core/waiting';
import { timers } from '../engine/clock';
import type { ScriptAction } from '../home';

/** Starts an instruction. Returns a promise that resolves when its work is over and never rejects, or undefined if it is already over. */
type Perform = (action: ScriptAction, alongside?: Promise<unknown>) => Promise<unknown> | undefined;

/** Starts instructions one after the other. Their work overlaps until the script waits for it or a character speaks. */
export class Script {
  private next = 0;
  /** Work of the started instructions, by their index. After a jump back, repeated instructions count as done. */
  private readonly works = new Map<number, Promise<unknown>>();
  private over = false;

  constructor(
    readonly actions: readonly ScriptAction[],
    private readonly perform: Perform,
  ) {}

  /** Resolves with true when the script has reached its end, or with false if it was stopped. */
  async run(): Promise<boolean> {
    await this.playTo(this.actions.length);
    return !this.over;
  }

  /** Stops the script before its next instruction. Instructions that have started finish their work. */
  stop(): void {
    this.over = true;
  }

  private async playTo(end: number): Promise<void> {
    while (!this.over && this.next < end) {
      const hold = this.step(this.next++);
      if (hold) await hold;
    }
  }

  /** Starts an instruction. Returns the work that the next one has to wait for. */
  private step(at: number): Promise<unknown> | undefined {
    const action = this.actions[at]!;
    const number = Number(action.parameters?.[0]);
    switch (action.instruction) {
      case 'end':
        this.next = this.actions.length;
        return undefined;
      case 'wait':
        return this.works.get(at - 1);
      case 'wait_time':
        return new Promise<void>((resolve) => timers.once(number, {}, resolve));
      case 'jumpto':
        this.next = number - 1;
        // Without this pause, a loop of instructions that take no time would block the game.
        return WaitFrame(1);
      case 'with':
        return undefined;
      case 'dialogue_talk':
        return this.perform(action, this.playAlongside(at + 1));
      default: {
        const work = this.perform(action);
        if (work && !this.works.has(at)) this.works.set(at, work);
        return undefined;
      }
    }
  }

  /** Plays instructions while a line is spoken. "with" gives their number, and comes right after the line. */
  private playAlongside(at: number): Promise<unknown> | undefined {
    const { instruction, parameters } = this.actions[at] ?? {};
    if (instruction !== 'with') return undefined;
    const [first, end] = [at + 1, at + 1 + Number(parameters?.[0])];
    this.next = first;
    return this.playTo(end).then(() =>
      Promise.all([...this.works].filter(([place]) => place >= first && place < end).map(([, work]) => work)),
    );
  }
}
