/** Stands in place of what the user may not see. */
export const HIDDEN = '******';
