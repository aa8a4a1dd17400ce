/** Takes the hidden fields out of a row or of sums, and names them for the client. */
export function withoutHidden<Row extends object>(row: Row, hidden: readonly string[] = []): Row {
  if (!hidden.length) return row;
  const shown = Object.fromEntries(Object.entries(row).filter(([field]) => !hidden.includes(field)));
  return { ...shown, fullyUnauthorizedFields: [...hidden] } as unknown as Row;
}
