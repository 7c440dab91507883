/** An item of the catalogue, as far as the shared screens look at it. */
export interface ItemView {
  readonly id: number;
  readonly num: number;
  /** The table that details the item: "prop", "cloth", "mapitem" …; none for currencies. */
  readonly table?: string;
  /** The id of the name's text. */
  readonly name: string;
  /** The picture's address, once the item's atlas is there. */
  readonly url: Promise<string>;
}
