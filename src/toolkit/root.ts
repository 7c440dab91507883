import { stage } from '../engine/stage';
import { Component } from './component';
import { remeasureTexts, sharpenTexts } from './text_field';
import { TouchManager } from './touch';

/** Contains all panels. It has the size of the stage and receives all touches. */
class Root extends Component {
  readonly touches = new TouchManager(this);

  constructor() {
    super();
    this.name = 'root';
    this.open = true;
    stage.node.addChild(this.node);
    this.fit();
    stage.events.on('resize', this, this.fit);
    this.setShowing(true);
    followFonts();
  }

  protected override isHostShowing(): boolean {
    return true;
  }

  private fit(): void {
    this.setSize(stage.width, stage.height);
    sharpenTexts();
  }
}

/**
 * Measures all texts again whenever a font has loaded. Safari never fires 'loadingdone', and may start the game before it has read the list
 * of fonts.
 */
function followFonts(): void {
  const { document } = globalThis;
  if (!document?.fonts) return;
  const follow = (): void => {
    for (const font of document.fonts) font.loaded.then(remeasureTexts, () => {});
  };
  if (document.readyState === 'complete') follow();
  else window.addEventListener('load', follow, { once: true });
}

export const root = new Root();
