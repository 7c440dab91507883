import { marks } from '../kit';

/* What boxes of the board can look like; code draws one of them. */

export const box4 = marks.parcel(98, 98);
export const box5 = marks.tiedParcel(98, 98);
export const box6 = marks.crate(98, 98);
