import { loader } from './loader';
import { log } from './log';

/** Nodes that play all sound. They exist once the player has touched the page, because hosts allow no sound before. */
interface Output {
  context: AudioContext;
  all: GainNode;
  music: GainNode;
  effects: GainNode;
  /** Streams the music, because long pieces would take too much memory when decoded. */
  player: HTMLAudioElement;
}

interface Channel {
  source?: AudioBufferSourceNode;
  stopped: boolean;
}

/**
 * Plays short effects, many at a time, and one piece of music in a loop. A missing file is silent. Sound goes on when the page loses the
 * focus, unless the game mutes it.
 */
class Sound {
  private output: Output | undefined;
  private readonly effects = new Map<string, Promise<AudioBuffer | undefined>>();
  private readonly channels = new Map<string, Set<Channel>>();
  private music: string | undefined;
  private levels = { music: 1, effects: 1 };
  private mutes = { music: false, effects: false, all: false };

  constructor() {
    if (typeof window === 'undefined') return;
    for (const event of ['mousedown', 'touchend', 'keydown']) window.addEventListener(event, () => this.unlock(), { capture: true });
  }

  get musicVolume(): number {
    return this.levels.music;
  }

  set musicVolume(volume: number) {
    this.levels.music = volume;
    this.setLevels();
  }

  get effectVolume(): number {
    return this.levels.effects;
  }

  set effectVolume(volume: number) {
    this.levels.effects = volume;
    this.setLevels();
  }

  get musicMuted(): boolean {
    return this.mutes.music;
  }

  set musicMuted(muted: boolean) {
    this.mutes.music = muted;
    this.setLevels();
  }

  get effectsMuted(): boolean {
    return this.mutes.effects;
  }

  set effectsMuted(muted: boolean) {
    this.mutes.effects = muted;
    this.setLevels();
  }

  /** Mutes music and effects, whatever their own settings are. */
  get muted(): boolean {
    return this.mutes.all;
  }

  set muted(muted: boolean) {
    this.mutes.all = muted;
    this.setLevels();
  }

  /** Plays an effect `times` times in a row; 0 repeats it until it is stopped. */
  play(path: string, times = 1): void {
    const { output } = this;
    if (output?.context.state !== 'running') return;
    const channel: Channel = { stopped: false };
    const channels = this.channels.get(path) ?? new Set();
    this.channels.set(path, channels.add(channel));
    void this.effect(path, output.context).then((buffer) => {
      if (!buffer || channel.stopped) return void channels.delete(channel);
      const source = new AudioBufferSourceNode(output.context, { buffer, loop: times !== 1 });
      channel.source = source;
      source.onended = () => {
        source.disconnect();
        channels.delete(channel);
      };
      source.connect(output.effects);
      source.start();
      if (times > 1) source.stop(output.context.currentTime + buffer.duration * times);
    });
  }

  /** Stops an effect, even if it is playing several times at once. */
  stop(path: string): void {
    for (const channel of this.channels.get(path) ?? []) {
      channel.stopped = true;
      channel.source?.stop();
    }
  }

  /** Plays a piece from its start, in place of the current one. */
  playMusic(path: string): void {
    this.music = path;
    this.startMusic();
  }

  stopMusic(): void {
    this.music = undefined;
    this.output?.player.pause();
  }

  private unlock(): void {
    const output = this.output ?? this.open();
    if (!output) return;
    const isRunning = output.context.state === 'running';
    if (!isRunning) void output.context.resume().catch(() => {});
    // Also restarts music that has failed to load.
    if (output.player.error || (!isRunning && output.player.paused)) this.startMusic();
  }

  private open(): Output | undefined {
    if (typeof AudioContext === 'undefined') return;
    const context = new AudioContext();
    const [all, music, effects] = [context.createGain(), context.createGain(), context.createGain()];
    const player = new Audio();
    player.loop = true;
    player.crossOrigin = 'anonymous';
    player.onerror = () => log.warn(`could not play ${this.music}`);
    context.createMediaElementSource(player).connect(music);
    music.connect(all);
    effects.connect(all);
    all.connect(context.destination);
    this.output = { context, all, music, effects, player };
    this.setLevels();
    if (this.music !== undefined) this.startMusic();
    return this.output;
  }

  private startMusic(): void {
    if (!this.output || this.music === undefined) return;
    const { player } = this.output;
    player.src = loader.urlOf(this.music);
    player.play().catch(() => {});
  }

  private setLevels(): void {
    if (!this.output) return;
    this.output.all.gain.value = this.mutes.all ? 0 : 1;
    this.output.music.gain.value = this.mutes.music ? 0 : this.levels.music;
    this.output.effects.gain.value = this.mutes.effects ? 0 : this.levels.effects;
  }

  private effect(path: string, context: AudioContext): Promise<AudioBuffer | undefined> {
    let effect = this.effects.get(path);
    if (!effect) {
      effect = fetch(loader.urlOf(path))
        .then((response) => response.arrayBuffer())
        .then((bytes) => context.decodeAudioData(bytes))
        .catch(() => {
          // The next call tries again.
          this.effects.delete(path);
          log.warn(`could not play ${path}`);
          return undefined;
        });
      this.effects.set(path, effect);
    }
    return effect;
  }
}

export const sound = new Sound();
