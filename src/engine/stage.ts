import { Container, type RenderGroup, Ticker, unsafeEvalSupported, WebGLRenderer } from 'pixi.js';
import 'pixi.js/filters';
import { clock } from './clock';
import { Dispatcher } from './events';
import { input } from './input';
import { log } from './log';
import './sheets';

/** Maximum milliseconds of one step of the clock, however long the page stood still. */
const LONGEST_FRAME = 100;
/** Maximum pixels per unit of the stage. More would slow down every graphics chip without a visible gain. */
const SHARPEST = 3;

/**
 * Returns the size of the stage for a screen. A screen narrower than the design keeps the design width and gets a higher stage; a wider one
 * keeps the design height and gets a wider stage.
 */
export function stageSize(screenWidth: number, screenHeight: number, designWidth: number, designHeight: number) {
  if (!(screenWidth > 0 && screenHeight > 0)) return { width: designWidth, height: designHeight };
  if (screenWidth / screenHeight < designWidth / designHeight) {
    return { width: designWidth, height: Math.round((screenHeight * designWidth) / screenWidth) };
  }
  return { width: Math.round((screenWidth * designHeight) / screenHeight), height: designHeight };
}

/** The visible stage: the root of all nodes, its size, and the frame loop. */
class Stage {
  readonly designWidth = 826;
  readonly designHeight = 1468;
  /** In design units; changes with the screen. */
  width: number = this.designWidth;
  height: number = this.designHeight;
  /** Size of the host's window, in its own pixels. */
  screenWidth: number = this.designWidth;
  screenHeight: number = this.designHeight;
  readonly node = new Container();
  /** 'resize', after `width` and `height` have changed. */
  readonly events = new Dispatcher();
  private renderer: WebGLRenderer | undefined;
  private backgroundColor = '#000000';
  private last = 0;
  private stale = true;

  /** Host pixels per unit of the stage. */
  get scale(): number {
    return this.screenWidth / this.width;
  }

  /** Rendered pixels per unit of the stage. */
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

  /** Starts to render to a canvas that fills the window, and starts the clock. */
  async start(canvas: HTMLCanvasElement): Promise<void> {
    // Some hosts forbid code that is generated at run time, and the renderer must know this before it starts.
    if (!unsafeEvalSupported()) await import('pixi.js/unsafe-eval');
    // The renderer's ticker only does its clean-up. `onFrame` updates it, so that there is no second loop.
    Ticker.system.autoStart = false;
    Ticker.system.stop();
    const renderer = new WebGLRenderer();
    await renderer.init({
      canvas,
      skipExtensionImports: true,
      background: this.backgroundColor,
      // Small pixels hide jagged edges without antialiasing.
      antialias: window.devicePixelRatio < 2,
      powerPreference: 'high-performance',
      // Frees the graphics memory of textures that were not drawn for 20 seconds. The renderer uploads them again when needed.
      gcMaxUnusedTime: 20_000,
      gcFrequency: 5000,
    });
    this.renderer = renderer;
    this.fit(window.innerWidth, window.innerHeight);
    window.addEventListener('resize', () => this.fit(window.innerWidth, window.innerHeight));
    canvas.addEventListener('webglcontextrestored', () => {
      // The renderer still assumes the bindings of the lost context.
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

  /** Fits the stage to a screen of this size in host pixels, and emits 'resize'. */
  fit(screenWidth: number, screenHeight: number): void {
    if (!(screenWidth > 0 && screenHeight > 0)) return;
    const { width, height } = stageSize(screenWidth, screenHeight, this.designWidth, this.designHeight);
    Object.assign(this, { width, height, screenWidth, screenHeight });
    if (this.renderer) {
      // Uses the exact size instead of the rounded one of the stage. Then the canvas has exactly the pixels of the screen, and no line is
      // blurred.
      this.renderer.resize(screenWidth / this.scale, screenHeight / this.scale, this.sharpness);
      Object.assign(this.renderer.canvas.style, { width: `${screenWidth}px`, height: `${screenHeight}px` });
    }
    this.redraw();
    this.events.emit('resize');
  }

  /** Renders the next frame after a change that the nodes don't report, such as a replaced filter. */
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

/** Checks whether a node has moved, changed, been added or been removed since the last rendering. */
function hasChanged(group: RenderGroup | null): boolean {
  if (!group || group.structureDidChange || group.childrenRenderablesToUpdate.index > 0) return true;
  if (group.isCachedAsTexture && group.textureNeedsUpdate && group.isRenderable) return true;
  for (const depth in group.childrenToUpdate) if (group.childrenToUpdate[depth]!.index > 0) return true;
  return group.renderGroupChildren.some(hasChanged);
}

export const stage = new Stage();
