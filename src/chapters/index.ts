import { enterFeature } from '../core/features';
import { ChapterManager } from './chapter_manager';

export type { TaskAction } from './home_scenes';
export { ChapterManager };

enterFeature('chapters', () => ChapterManager.ins);
