import { isServingMachine } from './servingMachine';

/** An option in the address, such as `/?devices=sample`. Read it at start-up: the client then drops the query. */
export function developerOption(name: string): string | null {
  if (!isServingMachine()) return null;
  const given = new URLSearchParams(globalThis.location.search).get(name);
  // The tab remembers the value across reloads.
  if (given !== null) sessionStorage.setItem(name, given);
  return sessionStorage.getItem(name);
}
