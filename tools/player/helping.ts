import { ChapterManager } from '../../src/chapters';
import { features } from '../../src/core/features';
import { LevelManager } from '../../src/items';
import { OrderManager } from '../../src/orders';
import { showScreens } from './game';

/** Seconds that the player's actions take, including animations and dialogues. */
const pace = { serve: 3.5, furniture: 12, scene: 40, reward: 30, chapter: 60 };

const corner = () => ({ x: 0, y: 0 });
const card = { placeOfGoal: corner, placeOfReward: corner, getOrderPiggyItem: () => undefined };

export function serve(): number | undefined {
  const orders = OrderManager.ins;
  const order = [...orders.getOrder().keys()].map(Number).find((id) => orders.canServe(id));
  if (order === undefined || !orders.completeOrder(order, card)) return undefined;
  features.limitDiscount?.triggerStore();
  return pace.serve;
}

/** Does a task of the story, claims the reward of a chapter, or opens the next chapter. */
export async function advanceStory(): Promise<number | undefined> {
  const seconds = goOn();
  if (!seconds) return undefined;
  await showScreens();
  if (LevelManager.ins.isLvUp) {
    LevelManager.ins.openLvUpReward();
    await showScreens();
  }
  // The board reads the orders again whenever it opens.
  OrderManager.ins.updateOrderArr();
  return seconds;
}

function goOn(): number | undefined {
  const chapters = ChapterManager.ins;
  const state = chapters.checkTaskType();
  if (state === 2) return undefined;
  if (state === 1) {
    void chapters.openNewChapter();
    return pace.chapter;
  }
  if (chapters.checkChapterFinish()) {
    chapters.getChapterReward();
    return pace.reward;
  }
  chapters.updateCanTriggerIdArr();
  const task = chapters.getNowChapterTaskById(chapters.canTriggerIdArr[0] ?? 0);
  if (!task) return undefined;
  chapters.triggerTask(task.id);
  return task.story ? pace.scene : pace.furniture;
}
