import { features } from '../core/features';
import { ChapterManager } from './chapter_manager';

export type { TaskAction } from './neighbours';
export { ChapterManager };

/** It reads its tables when it is made, and so the first who asks makes it. */
Object.defineProperty(features, 'chapters', {
  configurable: true,
  enumerable: true,
  get: () => ChapterManager.ins,
  set: (value) => Object.defineProperty(features, 'chapters', { value, writable: true }),
});
