import { Container, type RenderGroup, Ticker, unsafeEvalSupported, WebGLRenderer } from 'pixi.js';
import 'pixi.js/filters';
import { clock } from './clock';
import { Dispatcher } from './events';
import { input } from './input';
import { log } from './log';
import './sheets';

/** Nothing moves further than this in one frame, however long the page stood still. */
const LONGEST_FRAME = 100;
/** Pixels to one unit: more than that nobody sees, but every graphics chip feels them. */
const SHARPEST = 3;

/**
 * The size of the stage for a screen: the whole design width on narrower screens, where the stage grows in height, the
 * whole design height on wider ones, where it grows in width.
 */
export function stageSize(screenWidth: number, screenHeight: number, designWidth: number, designHeight: number) {
  if (!(screenWidth > 0 && screenHeight > 0)) return { width: designWidth, height: designHeight };
  if (screenWidth / screenHeight < designWidth / designHeight) {
    return { width: designWidth, height: Math.round((screenHeight * designWidth) / screenWidth) };
  }
  return { width: Math.round((screenWidth * designHeight) / screenHeight), height: designHeight };
}

/** What is seen: the root of all that is drawn, the size that it has, and the frame loop. */
class Stage {
  readonly designWidth = 826;
  readonly designHeight = 1468;
  /** In design units; changes with the screen. */
  width: number = this.designWidth;
  height: number = this.designHeight;
  /** Of the host's window, in its own pixels. */
  screenWidth: number = this.designWidth;
  screenHeight: number = this.designHeight;
  readonly node = new Container();
  /** 'resize', after `width` and `height` have changed. */
  readonly events = new Dispatcher();
  private renderer: WebGLRenderer | undefined;
  private backgroundColor = '#000000';
  private last = 0;
  private stale = true;

  /** Host pixels to one unit of the stage. */
  get scale(): number {
    return this.screenWidth / this.width;
  }

  /** Pixels that are drawn to one unit of the stage. */
  get sharpness(): number {
    return Math.min(this.scale * (globalThis.devicePixelRatio || 1), SHARPEST);
  }

  get background(): string {
    return this.backgroundColor;
  }

  set background(color: string) {
    this.backgroundColor = color;
    if (this.renderer) this.renderer.background.color = color;
    this.redraw();
  }

  /** Draws on a canvas that fills the window from now on, and lets the time run. */
  async start(canvas: HTMLCanvasElement): Promise<void> {
    // Some hosts forbid code that is made while the game runs, and the renderer must know it before it starts.
    if (!unsafeEvalSupported()) await import('pixi.js/unsafe-eval');
    // It tidies up in this loop's frames, not in a second loop of its own.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    const renderer = new WebGLRenderer();
    await renderer.init({
      canvas,
      skipExtensionImports: true,
      background: this.backgroundColor,
      // Small pixels hide the steps of an edge by themselves.
      antialias: window.devicePixelRatio < 2,
      powerPreference: 'high-performance',
      // What a closed screen has shown doesn't stay in the graphics memory for long. It comes back by itself.
      gcMaxUnusedTime: 20_000,
      gcFrequency: 5000,
    });
    this.renderer = renderer;
    this.fit(window.innerWidth, window.innerHeight);
    window.addEventListener('resize', () => this.fit(window.innerWidth, window.innerHeight));
    canvas.addEventListener('webglcontextrestored', () => {
      // It takes what it had bound before for bound still.
      renderer.resetState();
      this.redraw();
    });
    input.listen(canvas, (clientX, clientY) => {
      const { left, top } = canvas.getBoundingClientRect();
      return { x: (clientX - left) / this.scale, y: (clientY - top) / this.scale };
    });
    this.last = performance.now();
    requestAnimationFrame(this.onFrame);
  }

  /** Takes the size that belongs to a screen of so many host pixels, and tells it. */
  fit(screenWidth: number, screenHeight: number): void {
    if (!(screenWidth > 0 && screenHeight > 0)) return;
    const { width, height } = stageSize(screenWidth, screenHeight, this.designWidth, this.designHeight);
    Object.assign(this, { width, height, screenWidth, screenHeight });
    if (this.renderer) {
      // Not the stage's whole numbers: then the canvas has exactly the pixels of the screen, and no line is blurred.
      this.renderer.resize(screenWidth / this.scale, screenHeight / this.scale, this.sharpness);
      Object.assign(this.renderer.canvas.style, { width: `${screenWidth}px`, height: `${screenHeight}px` });
    }
    this.redraw();
    this.events.emit('resize');
  }

  /** Asks for a new picture after a change that the nodes don't notice, such as another filter in place of one. */
  redraw(): void {
    this.stale = true;
  }

  private readonly onFrame = (now: number): void => {
    requestAnimationFrame(this.onFrame);
    const passed = Math.min(now - this.last, LONGEST_FRAME);
    this.last = now;
    if (document.hidden || passed <= 0) return;
    try {
      clock.step(passed);
      Ticker.system.update(now);
      if (this.stale || hasChanged(this.node.renderGroup)) this.render();
    } catch (error) {
      log.error('a frame failed', error);
    }
  };

  private render(): void {
    this.stale = false;
    this.renderer?.render({ container: this.node });
  }
}

/** Whether a node below has moved, changed its look, come or gone since the last picture. */
function hasChanged(group: RenderGroup | null): boolean {
  if (!group || group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true;
  if (group.isCachedAsTexture && group.textureNeedsUpdate && group.isRenderable) return true;
  for (const depth in group.childrenToUpdate) if (group.childrenToUpdate[depth]!.index > 0) return true;
  return group.renderGroupChildren.some(hasChanged);
}

export const stage = new Stage();
