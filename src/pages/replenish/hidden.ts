/** Shown in place of a value that the user may not see. */
export const HIDDEN = '******';
