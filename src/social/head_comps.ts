import { UI_CommonHeadComp, UI_CommonHeadFrameComp } from '@views/Common';
import { UserManager } from '../items';
import { HeadFrameManager } from './head_frames';

/** The player's picture in its frame. */
export class CommonHeadComp extends UI_CommonHeadComp {
  override setData(): void {
    this.m_comp_head.m_loader_head.url = UserManager.ins.getUserHead();
    this.m_comp_frame.setFrame(HeadFrameManager.ins.getCurFrameUrl());
  }
}

export class CommonHeadFrameComp extends UI_CommonHeadFrameComp {
  /** Sets the frame. If several are loading, only the latest one will be shown. */
  setFrame(url: Promise<string>): void {
    void this.m_loader_frame.setUrl(url);
  }
}
