/** Where the page came from; the local service answers there as well. */
export const pageOrigin = (): string | undefined => globalThis.location?.origin;
