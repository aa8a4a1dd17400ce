/** Joins texts that a response may lack: those that are missing or empty are left out. A 0 is kept. */
export const joinTexts = (
  texts: readonly (string | number | null | undefined | false)[],
  separator = ' ',
): string => texts.filter((text) => text || text === 0).join(separator);
