import { UI_MenuBpassBtn } from '@views/Common';
import { UI_MenuListComp, UI_MenuNewbipackBtn, UI_MenuOrderpackBtn } from '@views/Home';
import type { MButton } from '../core/component';

const cell = 176;
const rowsInView = 2.5;

const addresses: Readonly<Record<string, string>> = {
  newbipack: UI_MenuNewbipackBtn.URL,
  orderpack: UI_MenuOrderpackBtn.URL,
  bpass: UI_MenuBpassBtn.URL,
};

/** The list of current packs and seasons, which opens from a single button. */
export class MenuListComp extends UI_MenuListComp {
  private ids: readonly string[] = [];
  isShown = false;

  override init(): void {
    const { m_list_btn: list } = this;
    list.itemProvider = (index: number) => addresses[this.ids[index]!]!;
    list.itemRenderer = (_index: number, button: MButton) => {
      button.clearData();
      button.setData();
    };
  }

  override setData(ids: readonly string[]): void {
    const { m_list_btn: list } = this;
    this.ids = ids;
    list.setSize(cell * Math.min(ids.length, 4), cell * Math.min(ids.length, rowsInView));
    list.numItems = 0;
    list.numItems = ids.length;
  }

  /** Opens the list, or closes it if it is open. */
  onShowList(): void {
    if (this.isShown) {
      this.hideList();
      return;
    }
    this.isShown = true;
    this.m_list_btn.touchable = false;
    this.m_mc_showList.play(1, 0, () => {
      this.m_list_btn.touchable = true;
    });
  }

  hideList(): void {
    this.m_mc_showList.stop();
    this.isShown = false;
    this.m_list_btn.alpha = 0;
    this.m_list_btn.x = 0;
    this.m_list_btn.touchable = false;
  }
}
