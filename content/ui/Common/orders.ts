import { component, emoji, icons, loader } from '../kit';

/* What screens need that show customers and what these pay. */

/** Somebody stands here; code puts them in. */
export const OrderModelComp = component([400, 750], loader('loader_icon', [0, 0, 400, 750]), { open: true });

/** Experience of the birthday party. */
export const star2 = emoji('1f31f')(100, 100);
/** What the errand for the cake pays beside gems. */
export const LB09 = icons.gift(100, 100);
