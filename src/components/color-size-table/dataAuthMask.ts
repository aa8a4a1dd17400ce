export const DATA_AUTH_MASK = '***';

/** A server row that names the fields which the user may not see. */
export interface MaskedRow {
  fullyUnauthorizedFields?: unknown;
}

type MaskedFields = readonly string[] | undefined;

export const isFieldMasked = (masked: MaskedFields, field: string | undefined): boolean =>
  Boolean(field && Array.isArray(masked) && masked.includes(field));

export const maskValue = <Value>(
  masked: MaskedFields,
  field: string | undefined,
  value: Value,
): Value | string => (isFieldMasked(masked, field) ? DATA_AUTH_MASK : value);

/** The row with the mask in the fields that the server has left out. */
export function withMask<Row extends object>(row: Row): Row {
  const masked = collectMaskedFields([row]);
  if (!masked.length) return row;
  return { ...row, ...Object.fromEntries(masked.map((field) => [field, DATA_AUTH_MASK])) };
}

/** The masked fields of all rows and of the summary row, each once. */
export function collectMaskedFields(rows: readonly object[] | undefined, summary?: object): string[] {
  const all: (MaskedRow | undefined)[] = [...(Array.isArray(rows) ? rows : []), summary];
  const names = all.flatMap((row) =>
    Array.isArray(row?.fullyUnauthorizedFields) ? row.fullyUnauthorizedFields : [],
  );
  return [...new Set(names.filter((name) => name && typeof name === 'string'))];
}
