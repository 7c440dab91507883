import { enterFeature } from '../core/features';
import { HeadFrameManager } from './head_frames';

export { HeadFrameManager };

enterFeature('headFrames', () => HeadFrameManager.ins);
