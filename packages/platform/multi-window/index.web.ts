import type { MultiWindow } from './types';

/** A browser's window may have any size. */
export const multiWindow: MultiWindow = { isInMultiWindow: () => false };
