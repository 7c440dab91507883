import './gift_record';
import './new_gift_record';
import { EventManager } from '../../core/event_manager';
import { EventType } from '../../core/event_type';
import { enterFeature } from '../../core/features';
import { AccruedVideoManager } from './accrued_video_manager';
import { GiftManager } from './gift_manager';
import { NewGiftManager } from './new_gift_manager';

export { GiftManager, NewGiftManager };

declare module '../../core/features' {
  interface Features {
    gifts?: GiftManager;
    newGifts?: NewGiftManager;
  }
}

enterFeature('gifts', () => GiftManager.ins);
enterFeature('newGifts', () => NewGiftManager.ins);
EventManager.ins.addNotice(EventType.ADD_ACCRUED_VIDEO_TIMES, AccruedVideoManager, () => AccruedVideoManager.ins.addVideo());
