import { masterNavigator } from './masterNavigator';
import type { RouteParams } from './Navigator';

interface AddressedPage {
  route: string;
  params?: RouteParams;
}

function readAddress(url: string): AddressedPage | undefined {
  const query = new URLSearchParams(url.split('?')[1]?.split('#')[0]);
  const route = query.get('route');
  if (!route) return undefined;
  try {
    return { route, params: JSON.parse(query.get('params') ?? 'null') ?? undefined };
  } catch (error) {
    kwlog(`params of ${route}: ${error}`);
    return undefined;
  }
}

let waiting: AddressedPage | undefined;

/**
 * The address in a browser, or a link into the installed client, may name a page:
 * `/?route=CustomerSelect&params={"excludeIds":"7"}`.
 */
export function openLink(url: string): void {
  waiting = readAddress(url) ?? waiting;
  openAddressedPage();
}

/** Opens the page as soon as the navigator that knows it is there, for most pages after the session was restored. */
export function openAddressedPage(): void {
  if (!waiting || !masterNavigator.knows(waiting.route)) return;
  const { route, params } = waiting;
  waiting = undefined;
  masterNavigator.navigate(route, params);
  // Whoever reloads the client starts at its first page; while working on a page, at that one.
  if (!__DEV__) globalThis.history?.replaceState(null, '', globalThis.location.pathname);
}
