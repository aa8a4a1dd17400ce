/** The page's origin, which is also that of the local service. */
export const pageOrigin = (): string | undefined => globalThis.location?.origin;
