import { marks } from '../kit';

/* Boxes that cover fields of the board. Code chooses one of them at random for each field. */

export const box4 = marks.parcel(98, 98);
export const box5 = marks.tiedParcel(98, 98);
export const box6 = marks.crate(98, 98);
