import { UI_ComposeGridCompBg } from '@views/Compose';

/** Background of a field. */
export class ComposeGridCompBg extends UI_ComposeGridCompBg {
  /** Alternates between light and dark. With seven columns this makes a chequerboard. */
  setBg(index: number): void {
    this.m_ctrl_one.selectedIndex = index % 2;
  }

  setBgType(type: number): void {
    this.m_ctrl_boardType.selectedIndex = type;
  }

  /** Marks the field because an order needs its item. */
  inOrder(): void {
    this.m_ctrl_inOrder.selectedIndex = 1;
  }

  outOrder(): void {
    this.m_ctrl_inOrder.selectedIndex = 0;
  }

  playSellTween(): void {
    this.m_ts_sell.play(1, 0, () => this.reset());
  }

  stopSellTween(): void {
    this.m_ts_sell.stop();
    this.reset();
  }

  private reset(): void {
    this.m_com_item.alpha = 1;
    this.m_com_item.setScale(1);
  }
}
