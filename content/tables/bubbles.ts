import type { BubbleRow } from '../../src/board/bubble_config';
import { table } from '../../tools/content/table';

export const bubbleTable = table<BubbleRow>('config/bubble', {
  1: { id: 1, probability: 500 },
  2: { id: 2, probability: 8000, lv: 2 },
  3: { id: 3, probability: 2000, lv: 3 },
});
