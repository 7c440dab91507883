/** How fast the story goes. */
export const storyBalance = {
  /** Stars for one unit of work, as the tasks' column `stars` counts it. */
  starsPerWork: 1.24,
  /** How much dearer the work of each next chapter is, and from which one on it stays the same. */
  dearerEachChapter: 0.0425,
  dearestFrom: 34,
};

/** The price of a task in stars. The very first costs what the very first order pays. */
export function starPrice(chapter: number, task: number, work: number): number {
  if (chapter === 1 && task === 1) return 1;
  const { starsPerWork, dearerEachChapter, dearestFrom } = storyBalance;
  return Math.round(work * starsPerWork * (1 + dearerEachChapter * (Math.min(chapter, dearestFrom) - 1)));
}
