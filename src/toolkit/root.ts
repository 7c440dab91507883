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
    if (typeof document !== 'undefined') document.fonts?.addEventListener('loadingdone', remeasureTexts);
  }

  protected override isHostShowing(): boolean {
    return true;
  }

  private fit(): void {
    this.setSize(stage.width, stage.height);
    sharpenTexts();
  }
}

export const root = new Root();
