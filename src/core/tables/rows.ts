/** A table as loaded: rows by their number, walked from the lowest on. Nobody changes it. */
export type Rows<Row> = Readonly<Record<string | number, Row>>;

/** Item ids and counts, as tables write them: { "5": "2" }. */
export type ItemCounts = Readonly<Record<string, string>>;

/** The rows in the order of their numbers. */
export function rowsOf<Row>(rows: Rows<Row>): Row[] {
  return Object.values(rows).filter((row) => row != null);
}
