/** Id of the hourglass. Two hourglasses merge into one with the sum of their time, and reports count its minutes. */
export const hourglass = 109801;
/** First id of goods and their producers. Lower ids are currency pieces, boxes and special items. */
export const firstGoods = 200000;
