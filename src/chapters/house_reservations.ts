import { Dispatcher } from '../engine/events';

/** Parts of the main screen that the player can see and use. */
export interface HomeView {
  /** The buttons around the house. */
  readonly buttons: boolean;
  /** Counters of gold, gems and energy. */
  readonly currency: boolean;
  /** Markers of open tasks. */
  readonly markers: boolean;
  /** People who live in the house. */
  readonly residents: boolean;
  /** Whether fingers can move the map. */
  readonly moves: boolean;
  /** Whether the player can hold a piece of furniture to change its style. */
  readonly picks: boolean;
}

const all: HomeView = { buttons: true, currency: true, markers: true, residents: true, moves: true, picks: true };
const none: HomeView = { buttons: false, currency: false, markers: false, residents: false, moves: false, picks: false };

const views = {
  /** The camera goes to a task. */
  way: { ...all, buttons: false, moves: false, picks: false },
  /** The camera goes to a piece of furniture. */
  look: { ...none, currency: true },
  /** The player chooses a style: for furniture that is already there, or for a new piece from a task or a reward. */
  choice: { ...all, buttons: false, markers: false, residents: false },
  newPiece: { ...none, currency: true },
  /** The player previews a piece of furniture. First the camera moves there. */
  glance: { ...none, residents: true },
  preview: { ...none, residents: true, moves: true },
  /** A scene plays, or the house changes by itself. */
  scene: none,
  /** All actions are over, and the buttons return in a moment. */
  rest: { ...none, currency: true },
} satisfies Record<string, HomeView>;

export type Occasion = keyof typeof views;

/** Reservation of the house. It lasts until `end` is called. */
export class Reservation {
  constructor(
    readonly occasion: Occasion,
    private readonly reservations: Reservation[],
    private readonly tell: () => void,
  ) {
    reservations.push(this);
    tell();
  }

  get isOver(): boolean {
    return !this.reservations.includes(this);
  }

  /** Ends the reservation. The house returns to the previous one, or to the player. */
  end(): void {
    if (this.isOver) return;
    this.reservations.splice(this.reservations.indexOf(this), 1);
    this.tell();
  }
}

/** Keeps the reservations of the house. The latest one decides what the player can see and use. Without any, everything is available. */
class HouseReservations {
  readonly events = new Dispatcher();
  private readonly reservations: Reservation[] = [];

  get view(): HomeView {
    const latest = this.reservations.at(-1);
    return latest ? views[latest.occasion] : all;
  }

  get isFree(): boolean {
    return !this.reservations.length;
  }

  has(occasion: Occasion): boolean {
    return this.reservations.some((reservation) => reservation.occasion === occasion);
  }

  begin(occasion: Occasion): Reservation {
    return new Reservation(occasion, this.reservations, () => this.events.emit('changed'));
  }
}

export const houseReservations = new HouseReservations();
