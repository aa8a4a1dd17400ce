/** The value as a number; 0 when it is none. */
export const numberOf = (value: unknown): number => Number(value) || 0;
