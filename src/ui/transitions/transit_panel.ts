import { UI_TransitPanel } from '@views/Common';
import { fillStage } from '../full_screen';
import { type Action, run } from '../run';

/** Cover for changes of the main screen. It moves down over the old screen, and up again from the new one. */
export class TransitPanel extends UI_TransitPanel {
  private state: 'coming' | 'there' | 'going' = 'going';
  /** Handlers that wait until the screen is covered. */
  private arrivals: Action[] = [];
  /** Requests that came before the panel was open. */
  private readonly early: [type: 1 | 2, handler: Action | undefined][] = [];

  override onResize(): void {
    fillStage(this);
    const hidden = -this.m_comp_blind.height;
    this.m_show.setValue('flag', 0, hidden);
    this.m_hide.setValue('flag', 0, hidden);
  }

  /** `type` 1 covers the screen and then runs the handler. `type` 2 uncovers the screen. */
  override setData(type: 1 | 2, handler?: Action): void {
    if (type === 2) this.leave();
    else this.come(handler);
  }

  /** Keeps all requests until the panel is open. The base class only keeps the latest one, and the other callers would wait forever. */
  override updateData(type: 1 | 2, handler?: Action): void {
    if (this.isOpen) this.setData(type, handler);
    else this.early.push([type, handler]);
  }

  override onOpen(): void {
    for (const [type, handler] of this.early.splice(0)) this.setData(type, handler);
  }

  override onClose(): void {
    for (const [, handler] of this.early.splice(0)) run(handler);
    this.arrive();
    this.state = 'going';
  }

  private come(handler: Action = () => {}): void {
    this.arrivals.push(handler);
    if (this.state === 'there') this.arrive();
    if (this.state !== 'going') return;
    this.state = 'coming';
    this.m_hide.stop(false);
    this.m_show.play(1, 0, () => {
      this.state = 'there';
      this.arrive();
    });
  }

  private arrive(): void {
    const { arrivals } = this;
    this.arrivals = [];
    for (const handler of arrivals) run(handler);
  }

  private leave(): void {
    this.state = 'going';
    this.m_show.stop(false);
    this.m_hide.play(1, 0, () => this.close());
  }
}
