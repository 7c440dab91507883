import { Dispatcher } from '../engine/events';

/** What the player has of the home screen. */
export interface HomeView {
  /** The buttons around the house. */
  readonly buttons: boolean;
  /** Gold, gems and energy. */
  readonly currency: boolean;
  /** They stand over what waits to be done. */
  readonly markers: boolean;
  /** Who lives in the house. */
  readonly residents: boolean;
  /** Fingers move the map. */
  readonly moves: boolean;
  /** Furniture can be held to change its look. */
  readonly picks: boolean;
}

const all: HomeView = { buttons: true, currency: true, markers: true, residents: true, moves: true, picks: true };
const none: HomeView = { buttons: false, currency: false, markers: false, residents: false, moves: false, picks: false };

const views = {
  /** The camera goes to a task. */
  way: { ...all, buttons: false, moves: false, picks: false },
  /** The camera goes to a piece of furniture. */
  look: { ...none, currency: true },
  /** The player chooses how a piece looks: one that stands there, or one that a task or a reward has brought. */
  choice: { ...all, buttons: false, markers: false, residents: false },
  newPiece: { ...none, currency: true },
  /** The player sees a piece in its place, which may come later. First the camera goes there. */
  glance: { ...none, residents: true },
  preview: { ...none, residents: true, moves: true },
  /** Something is told, or changes by itself. */
  scene: none,
  /** All of it is over, and the buttons come in a moment. */
  rest: { ...none, currency: true },
} satisfies Record<string, HomeView>;

export type Occasion = keyof typeof views;

/** Who has the house until its end. */
export class Turn {
  constructor(
    readonly occasion: Occasion,
    private readonly turns: Turn[],
    private readonly tell: () => void,
  ) {
    turns.push(this);
    tell();
  }

  get isOver(): boolean {
    return !this.turns.includes(this);
  }

  /** The house goes back to whoever had it before, or to the player. */
  end(): void {
    if (this.isOver) return;
    this.turns.splice(this.turns.indexOf(this), 1);
    this.tell();
  }
}

/** Who has the house. The latest one says what is left to the player; without one the player has all of it. */
class HomeTurns {
  readonly events = new Dispatcher();
  private readonly turns: Turn[] = [];

  get view(): HomeView {
    const latest = this.turns.at(-1);
    return latest ? views[latest.occasion] : all;
  }

  get isFree(): boolean {
    return !this.turns.length;
  }

  has(occasion: Occasion): boolean {
    return this.turns.some((turn) => turn.occasion === occasion);
  }

  begin(occasion: Occasion): Turn {
    return new Turn(occasion, this.turns, () => this.events.emit('changed'));
  }
}

export const homeTurns = new HomeTurns();
