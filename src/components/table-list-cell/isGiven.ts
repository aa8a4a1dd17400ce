/** Whether a text has more than spaces. The service may send a number where a text is expected. */
export const isGiven = (text?: string | number | null): boolean => String(text ?? '').trim() !== '';
