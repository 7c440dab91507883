/** The fields of an item that the shared UI code needs. */
export interface ItemView {
  readonly id: number;
  readonly num: number;
  /** Table with the details of the item: "prop", "cloth", "mapitem" … Currencies have none. */
  readonly table?: string;
  /** Id of the name's text. */
  readonly name: string;
  /** Url of the picture. Resolves when the item's atlas is loaded. */
  readonly url: Promise<string>;
}
