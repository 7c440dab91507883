import { enterFeature } from '../core/features';
import { HeadFrameManager } from './head_frames';

export { HeadFrameManager };

declare module '../core/features' {
  interface Features {
    headFrames?: HeadFrameManager;
  }
}

enterFeature('headFrames', () => HeadFrameManager.ins);
