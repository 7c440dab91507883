import { type AudioPlayer, gameHost } from './host_api';

/** What is heard passes through these; a host has one volume a player, and so each change reaches all players before it. */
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

/** Plays a file of the host through the gains that it is connected to. */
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

/** The one long piece of music. */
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

/** An effect is a file's address here: the host reads it while it plays. */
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
