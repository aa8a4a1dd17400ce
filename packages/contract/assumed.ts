/**
 * Marks a name that was chosen for this client because the hosted service's own name is not known. Whoever connects
 * the client to that service must confirm or replace it: see docs/guides/hosted-service.md.
 *
 * The comment of a response field of which the same is true begins with "Assumed field". Such a field is optional.
 */
export const assumed = <const Name extends string>(name: Name): Name => name;
