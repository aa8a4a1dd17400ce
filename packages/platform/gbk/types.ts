/** Decodes GBK, the encoding of older Chinese software and labels. Undefined if the bytes are not valid GBK. */
export type ReadGbk = (bytes: Uint8Array) => string | undefined;
