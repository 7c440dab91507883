import { UI_SignRewardComp } from '@views/Sign';
import { LangManager } from '../core/lang_manager';
import { SignManager } from './sign_manager';

const [locked, claimed, open] = [0, 1, 2];

/** One day of the guest book. */
export class SignRewardComp extends UI_SignRewardComp {
  private turn = 0;
  private day = 0;

  override init(): void {
    this.m_btn_info.on('click', this, () => this.m_com_item.onClickItem());
  }

  override setData(turn: number, day: number): void {
    const sign = SignManager.ins;
    const item = sign.getAllRewardArrByTrun(turn)[day];
    this.clearData();
    this.turn = turn;
    this.day = day;
    this.m_com_item.setData(item);
    this.m_com_item.setNum(item && `x${item.num}`);
    this.m_btn_info.visible = item?.table === 'prop' || item?.table === 'cloth';
    this.m_lab_day.text = LangManager.ins.getTextById('lang_maintimes7', day + 1);
    this.m_ctrl_lv.selectedIndex = sign.getLevel(turn, day) - 1;
    const isClaimed = sign.getRewardStateByTrunAndDay(turn, day) === 1;
    this.setGetState(isClaimed ? claimed : sign.getRewardCanGetByTrun(day, turn) ? open : locked);
  }

  override clearData(): void {
    this.m_com_item.setData();
    this.m_com_item.setNum();
    this.m_loader_click.offAll('click');
    this.setGetState(locked);
  }

  setClick(): void {
    this.m_loader_click.on('click', this, () => SignManager.ins.getSignReward(this.day, this.turn));
  }

  private setGetState(state: number): void {
    this.m_ctrl_type.selectedIndex = state;
    if (state === open) this.m_mc_get.play(-1);
    else this.m_mc_get.stop();
  }
}
