/** All that is offered beside the shop: packs, cards, the jar of stars, the growth fund and videos that pay. */
import './discounts';
import './free_gifts';
import './grow';
import './packs';
import './piggy_bank';
