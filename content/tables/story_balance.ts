/** How fast the story goes. */
export const storyBalance = {
  /** Stars for one unit of work, as the tasks' column `stars` counts it. */
  starsPerWork: 1.6,
  /** How much dearer the work of each next chapter is. */
  dearerEachChapter: 0.022,
};

/** The price of a task in stars. The very first costs what the very first order pays. */
export function starPrice(chapter: number, task: number, work: number): number {
  if (chapter === 1 && task === 1) return 1;
  const { starsPerWork, dearerEachChapter } = storyBalance;
  return Math.round(work * starsPerWork * (1 + dearerEachChapter * (chapter - 1)));
}
