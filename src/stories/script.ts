import { WaitFrame } from '../core/waiting';
import { timers } from '../engine/clock';
import type { ScriptAction } from '../home';

/** Starts an instruction. What it answers ends with its work; nothing for what is done at once. It never fails. */
type Perform = (action: ScriptAction, alongside?: Promise<unknown>) => Promise<unknown> | undefined;

/**
 * Instructions that are started one after the other. What takes time overlaps with what follows, until the script waits for it or
 * somebody speaks.
 */
export class Script {
  private next = 0;
  /** Work that was started, by the place of its instruction. What a script comes back to counts as done. */
  private readonly works = new Map<number, Promise<unknown>>();
  private over = false;

  constructor(
    readonly actions: readonly ScriptAction[],
    private readonly perform: Perform,
  ) {}

  /** Answers whether it has come to its end by itself. */
  async run(): Promise<boolean> {
    await this.playTo(this.actions.length);
    return !this.over;
  }

  /** Nothing more is started. Work under way ends by itself. */
  stop(): void {
    this.over = true;
  }

  private async playTo(end: number): Promise<void> {
    while (!this.over && this.next < end) {
      const hold = this.step(this.next++);
      if (hold) await hold;
    }
  }

  /** Answers what the next instruction has to wait for. */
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
        // Where nothing takes time, it would go round for ever.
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

  /** The instructions that "with" counts, right after a line. */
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
