/** Reads bytes as GBK, the code of older Chinese programs and labels. Nothing when they are something else. */
export type ReadGbk = (bytes: Uint8Array) => string | undefined;
