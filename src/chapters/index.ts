import { type ChaptersFeature, features } from '../core/features';
import { ChapterManager } from './chapter_manager';

export type { TaskAction } from './home_scenes';
export { ChapterManager };

/** It reads its tables when it is made, and so the first who asks makes it. */
Object.defineProperty(features, 'chapters', {
  configurable: true,
  enumerable: true,
  get: (): ChaptersFeature => ChapterManager.ins,
  set: (value) => Object.defineProperty(features, 'chapters', { value, writable: true }),
});
