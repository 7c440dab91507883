/** Settings for the speed of the story. */
export const storyBalance = {
  /** Stars for one unit of work, as the tasks' column `stars` counts it. */
  starsPerWork: 1.24,
  /** Increase of the price with each chapter, and the chapter from which on it stays the same. */
  dearerEachChapter: 0.0425,
  dearestFrom: 34,
};

/** Returns the price of a task in stars. The first task costs exactly what the first order pays. */
export function starPrice(chapter: number, task: number, work: number): number {
  if (chapter === 1 && task === 1) return 1;
  const { starsPerWork, dearerEachChapter, dearestFrom } = storyBalance;
  return Math.round(work * starsPerWork * (1 + dearerEachChapter * (Math.min(chapter, dearestFrom) - 1)));
}
