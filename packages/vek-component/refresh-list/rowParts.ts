import { groupBy } from '@client/base/util/groupBy';

/** For a list whose rows have parts that the user chooses, such as the lines of orders. */
export interface RowParts<Row, Part = unknown> {
  keyOf(row: Row): unknown;
  partsOf(row: Row): readonly Part[];
  idOf(part: Part): string;
  isChosen(part: Part): boolean;
  withParts(row: Row, parts: readonly Part[]): Row;
}

/** The rows with only their chosen parts. Different searches may have listed different parts of a row, which are joined. */
export function chosenParts<Row, Part>(rows: readonly Row[], parts: RowParts<Row, Part>): Row[] {
  return [...groupBy(rows, parts.keyOf).values()].flatMap((same) => {
    const chosen = same.flatMap(parts.partsOf).filter(parts.isChosen);
    return chosen.length ? parts.withParts(same[0]!, chosen) : [];
  });
}

/** The rows with only the chosen parts that none of `listed` has. */
export function chosenPartsBeside<Row, Part>(
  rows: readonly Row[],
  listed: readonly Row[],
  parts: RowParts<Row, Part>,
): Row[] {
  const ids = new Set(listed.flatMap(parts.partsOf).map(parts.idOf));
  const isChosen = (part: Part) => !ids.has(parts.idOf(part)) && parts.isChosen(part);
  return chosenParts(rows, { ...parts, isChosen });
}
