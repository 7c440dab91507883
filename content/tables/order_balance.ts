/** How hard the orders of the main board are. */
export const orderBalance = {
  /** The story takes about 2600. The others last for another half year of four visits a day, or a year of one. */
  lastOrder: 5000,
  /** Customers who may still wait when the story could be over. Those after them give a star for each thing. */
  latecomers: 30,
  /** Taps that an order costs on average: the first one made by formula, how much each next one adds, and until which one. */
  firstTaps: 18,
  moreTapsEachOrder: 0.028,
  hardestFrom: 2000,
  /** Easy and hard orders take turns, as shares of the average. */
  rhythm: [0.5, 1, 0.7, 1.7, 0.8, 1.3],
  /** How many things are wanted at once, in turns. */
  goals: [1, 2, 1, 2, 1, 3],
  /** Orders between a new player level and the first wish for its goods, so that the producer can be built. */
  timeToBuild: 14,
  /** Orders in which the producers of a chain rise by a level. */
  ordersPerRise: 160,
  /** Whoever asked for something so many orders ago lets others go first. */
  politeFor: 3,
  /** Of what comes along while something else is made, players keep so much. */
  keptAside: 0.8,
  /** Customers ask for the best of chains up to this player level and length, when so many times as much has come along. */
  masterpieces: { playerLevel: 7, levels: 8, timesAsMuch: 5 },
};
