/** Whether a pad shows a style's pictures as a grid. An absent `value` counts as not null. */
export const shouldUsePadFileGrid = (flag: boolean, value?: unknown): boolean => flag || value !== null;
