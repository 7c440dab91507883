/** All that is offered beside the shop: packs, cards, the jar of stars, the growth fund and videos that pay. */
export {};
