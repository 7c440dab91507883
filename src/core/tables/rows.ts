/** A table as it was loaded: rows by number, iterated in ascending order. Must not be changed. */
export type Rows<Row> = Readonly<Record<string | number, Row>>;

/** Item ids and counts, as tables write them: { "5": "2" }. */
export type ItemCounts = Readonly<Record<string, string>>;

/** Returns the rows in the order of their numbers. */
export function rowsOf<Row>(rows: Rows<Row>): Row[] {
  return Object.values(rows).filter((row) => row != null);
}
