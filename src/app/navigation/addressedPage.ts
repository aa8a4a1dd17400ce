import { masterNavigator } from './masterNavigator';
import type { RouteParams } from './Navigator';

interface AddressedPage {
  route: string;
  params?: RouteParams;
}

function readAddress(search = globalThis.location?.search): AddressedPage | undefined {
  const query = new URLSearchParams(search ?? '');
  const route = query.get('route');
  if (!route) return undefined;
  try {
    return { route, params: JSON.parse(query.get('params') ?? 'null') ?? undefined };
  } catch (error) {
    kwlog(`params of ${route}: ${error}`);
    return undefined;
  }
}

let waiting = readAddress();

/**
 * In a browser the address may name a page: `/?route=CustomerSelect&params={"excludeIds":"7"}`. It opens as soon as
 * the navigator that knows it is there, for most pages after the session was restored.
 */
export function openAddressedPage(): void {
  if (!waiting || !masterNavigator.knows(waiting.route)) return;
  const { route, params } = waiting;
  waiting = undefined;
  masterNavigator.navigate(route, params);
  // Whoever reloads the client starts at its first page; while working on a page, at that one.
  if (!__DEV__) globalThis.history?.replaceState(null, '', globalThis.location.pathname);
}
