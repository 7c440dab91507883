/** Offers outside the shop: packs, the elf's bottle, the growth fund, the flash sale, and rewards for videos. */
import './discounts';
import './free_gifts';
import './grow';
import './packs';
import './piggy_bank';
