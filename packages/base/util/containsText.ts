/** Whether a text, which a response may lack, contains what the user has typed. Upper and lower case are the same. */
export const containsText = (text: string | undefined, typed: string): boolean =>
  (text ?? '').toLowerCase().includes(typed.trim().toLowerCase());
