/** How hard the orders of the main board are. */
export const orderBalance = {
  /** The story takes about 2600. The others last for another four months of four visits a day, or nine of one. */
  lastOrder: 5000,
  /** Customers who may still wait when the story could be over. Those after them give a star for each thing. */
  latecomers: 30,
  /** Orders of other customers between two of the same one. */
  othersBetween: 3,
  /** Taps that an order costs on average: the first one made by formula, how much each next one adds, and until which one. */
  firstTaps: 18,
  moreTapsEachOrder: 0.008,
  hardestFrom: 2000,
  /** Easy orders, of one thing or two, and hard ones, of up to three, take turns: how many times the taps above. */
  rhythm: [1, 1, 1, 2, 1, 1],
  /** How many producers are asked for their goods at a time, and after how many orders one of them gives way to another. */
  season: { producers: 4, ordersPerChange: 8 },
  /** The smallest and the largest thing that is wanted, as shares of an order's taps. */
  least: 0.5,
  most: 1.1,
  /** Finished pieces: how much of everything goes into them, beside what others want, and how many orders lie between two of them. */
  collectors: { share: 0.15, ordersBetween: 15 },
  /** An order pays a star for so many of its taps. */
  tapsPerStar: 5,
  /** Orders between a new player level and the first wish for its goods, so that the producer can be built. */
  timeToBuild: 14,
};
