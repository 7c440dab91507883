/** Settings for the difficulty of orders on the main board. */
export const orderBalance = {
  /**
   * Id of the last order. The story takes about 2600. The others last for another four months with four visits a day, or nine months with
   * one.
   */
  lastOrder: 5000,
  /** Number of orders that still pay as usual after the story could be over. All later ones pay one star per item. */
  fullPayAfterStory: 30,
  /** Least number of orders by other customers between two orders of the same customer. */
  othersBetween: 3,
  /**
   * Average taps for an order: for the first generated one, the increase with each further order, and the id from which on it stays the
   * same.
   */
  firstTaps: 18,
  moreTapsEachOrder: 0.008,
  hardestFrom: 2000,
  /** Factors for the taps, in turn. Easy orders ask for one or two items, hard ones for up to three. */
  rhythm: [1, 1, 1, 2, 1, 1],
  /**
   * Number of producers whose items are wanted at the same time, and number of orders after which another producer replaces one of them.
   */
  season: { producers: 4, ordersPerChange: 8 },
  /** Smallest and largest item that an order asks for, as shares of the order's taps. */
  least: 0.5,
  most: 1.1,
  /**
   * Orders for items of the last level: the share of all outputs that goes into them, in addition to other orders, and the number of orders
   * from one to the next.
   */
  collectors: { share: 0.15, ordersBetween: 15 },
  /** Number of an order's taps for which it pays one star. */
  tapsPerStar: 5,
  /** Number of orders after a new player level before orders ask for its items, so that players can build the producer. */
  timeToBuild: 14,
};
