/**
 * Slots in the skeleton of the player's character, by the names that her models use for their parts. A new piece of clothing only has to
 * use these names to get into the right slots.
 */
export const slotOfPart: Readonly<Record<string, string>> = {
  // Body
  torso: 'st00_st_n',
  upperArmL: 'sb00_sb1_l',
  foreArmL: 'sb00_sb2_l',
  handL: 'sb00_sb3_l',
  upperArmR: 'sb00_sb1_r',
  foreArmR: 'sb00_sb2_r',
  handR: 'sb00_sb3_r',
  thighL: 't00_t1_l',
  shinL: 't00_t2_l',
  footL: 't00_t3_l',
  thighR: 't00_t1_r',
  shinR: 't00_t2_r',
  footR: 't00_t3_r',
  head: 'tou00_tou_n',
  nose: 'yp00_yp_n',
  mouth: 'zb00_zb1_n',
  eyeL: 'yq00_yq_l',
  eyeR: 'yq00_yq_r',
  browL: 'yb00_yb_n',
  browR: 'yb00_yb_n1',
  shadow: 'yy',

  // Hair: on the head, behind the body, a bun that hats hide, and tails that swing
  hair: 'tf1_n',
  hairBack: 'tf2_n',
  bun: 'tf11_n',
  tailL: 'tf111_n',
  tailR: 'tf1111_n',

  // On the head
  hat: 'ts2_n',

  // Accessories in pairs
  earringL: 'sy02_l',
  earringR: 'sy02_r',
  gloveL: 'glove_l',
  gloveR: 'glove_r',
  armletL: 'armlet_l',
  armletR: 'armlet_r',
  braceletL: 'bracelet_l',
  braceletR: 'bracelet_r',

  // Clothes
  skirt: 'skirt_n',
  top: 'sy3_n',
  vest: 'sy3_n',
  bib: 'sy3_n',
  coat: 'sy3_n',
  apron: 'apron_n',
  belt: 'belt_n',
  sleeveL: 'sy1_l',
  sleeveR: 'sy1_r',
  cuffL: 'cuff_l',
  cuffR: 'cuff_r',
  tails: 'tails_n',
  seat: 'seat_n',
  legL: 'leg_l',
  legR: 'leg_r',
  calfL: 'calf_l',
  calfR: 'calf_r',

  // Shoes; boots go over trousers
  sockL: 'sock_l',
  sockR: 'sock_r',
  shoeL: 'xz1_l',
  shoeR: 'xz1_r',
  bootL: 'xz2_l',
  bootR: 'xz2_r',

  // Single accessories
  necklace: 'sy21_n',
  glasses: 'glasses_n',
  scarf: 'scarf_n',
  bag: 'strap_n',
  satchel: 'bag_n',
  itemL: 'item_l',
  itemR: 'item_r',
  cape: 'cape_n',
  mantle: 'sy4_n',
  wingL: 'wing_l',
  wingR: 'wing_r',
};
