/** Two of these merge on the top of their chain, and it is counted by its minutes. */
export const hourglass = 109801;
/** Ids from here on are goods and what makes them; those below are currency, boxes and special items. */
export const firstGoods = 200000;
