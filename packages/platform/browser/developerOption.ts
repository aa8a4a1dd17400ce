import { isServingMachine } from './servingMachine';
import { tabStorage } from './siteStorage';

/** An option in the address, such as `/?devices=sample`. Read it at start-up: the client then drops the query. */
export function developerOption(name: string): string | undefined {
  if (!isServingMachine()) return undefined;
  const given = new URLSearchParams(globalThis.location.search).get(name);
  // The tab remembers the value across reloads.
  if (given !== null) tabStorage.set(name, given);
  return given ?? tabStorage.get(name);
}
