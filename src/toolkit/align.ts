/** Share of the free space that lies before the content, for each alignment. */
export const SHARES = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };
