/** Which share of the free room lies before what is aligned so. */
export const SHARES = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };
