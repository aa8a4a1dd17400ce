/** The location names of several rows, each once. A row can have several, joined by ",". */
export const locationNamesOf = (names: readonly (string | undefined)[]): string[] => [
  ...new Set(names.flatMap((joined = '') => joined.split(',').map((name) => name.trim())).filter(Boolean)),
];
