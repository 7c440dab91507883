import { enterFeature } from '../core/features';
import { ChapterManager } from './chapter_manager';

export type { Next, TaskAction } from './home_scenes';
export { ChapterManager };

declare module '../core/features' {
  interface Features {
    chapters?: ChapterManager;
  }
}

enterFeature('chapters', () => ChapterManager.ins);
