import { type AudioPlayer, gameHost } from './host_api';

/** Replaces the browser's gain node. A host only has a volume per player, so a change is passed on to all players behind this gain. */
class Gain {
  private level = 1;
  private next: Gain | undefined;
  private readonly before = new Set<{ hear(): void }>();

  readonly gain = Object.defineProperty({} as { value: number }, 'value', {
    get: () => this.level,
    set: (level: number) => {
      this.level = level;
      this.hear();
    },
  });

  get volume(): number {
    return this.level * (this.next?.volume ?? 1);
  }

  connect(next: Gain): void {
    this.next = next;
    next.before.add(this);
  }

  hear(): void {
    for (const source of this.before) source.hear();
  }

  add(source: { hear(): void }): void {
    this.before.add(source);
  }

  remove(source: { hear(): void }): void {
    this.before.delete(source);
  }
}

/** Plays a file with the host's player, at the volume of the gains that it is connected to. */
class Source {
  protected readonly player: AudioPlayer = gameHost.createInnerAudioContext();
  private gain: Gain | undefined;

  connect(gain: Gain): void {
    this.gain = gain;
    gain.add(this);
    this.hear();
  }

  disconnect(): void {
    this.gain?.remove(this);
    this.player.destroy();
  }

  hear(): void {
    this.player.volume = this.gain?.volume ?? 1;
  }
}

/** Plays the background music. */
export class HostAudio extends Source {
  paused = true;
  onerror: (() => void) | undefined;

  constructor() {
    super();
    this.player.onError(() => this.onerror?.());
  }

  set loop(loops: boolean) {
    this.player.loop = loops;
  }

  set src(address: string) {
    this.player.src = address;
  }

  async play(): Promise<void> {
    this.paused = false;
    this.player.play();
  }

  pause(): void {
    this.paused = true;
    this.player.pause();
  }
}

/** A sound effect, as the address of its file: the host reads the file while it plays. */
interface Effect {
  address: string;
  duration: number;
}

export class HostBufferSource extends Source {
  onended: (() => void) | undefined;

  constructor(_context: unknown, { buffer, loop }: { buffer: Effect; loop: boolean }) {
    super();
    this.player.src = buffer.address;
    this.player.loop = loop;
    this.player.onEnded(() => !loop && this.onended?.());
  }

  start(): void {
    this.player.play();
  }

  stop(at = 0): void {
    if (at > 0) setTimeout(() => this.end(), at * 1000);
    else this.end();
  }

  private end(): void {
    this.player.stop();
    this.onended?.();
  }
}

export class HostAudioContext {
  readonly state = 'running';
  readonly currentTime = 0;
  readonly destination = new Gain();
  createGain = (): Gain => new Gain();
  createMediaElementSource = (audio: HostAudio): HostAudio => audio;
  resume = async (): Promise<void> => {};
  decodeAudioData = async (address: unknown): Promise<Effect> => ({ address: String(address), duration: 1 });
}
