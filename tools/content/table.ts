/** A data table as the game loads it, with its rows by id. */
export interface Table<Row = unknown> {
  /** Path without `res/` and ending: 'config/item' becomes res/config/item.json. */
  readonly name: string;
  readonly rows: Readonly<Record<string, Row>>;
}

export function table<Row>(name: string, rows: Readonly<Record<string | number, Row>>): Table<Row> {
  return { name, rows };
}

export function isTable(value: unknown): value is Table {
  return typeof value === 'object' && value !== null && 'name' in value && 'rows' in value;
}
