import { masterNavigator } from '@/core/navigation/masterNavigator';

/** Opens a page; false while it has to wait. */
type Opening = () => boolean;

let waiting: Opening | undefined;

/** Tries once more whenever the client has come to another page. */
export function openAddressedPage(): void {
  if (!waiting?.()) return;
  waiting = undefined;
  // Whoever reloads the client starts at its first page; while working on a page, at that one.
  if (!__DEV__) globalThis.history?.replaceState(globalThis.history.state, '', globalThis.location.pathname);
}

export function openWhenReady(opening: Opening): void {
  waiting = opening;
  openAddressedPage();
}

/**
 * For whoever works on the client: the browser's address may name any page, with its parameters, as in
 * `/?route=CustomerSelect&params={"excludeIds":"7"}`. It opens as soon as the navigator that knows it is there.
 */
export function openAddress(url: string): void {
  const query = new URL(url).searchParams;
  const route = query.get('route');
  if (!route) return;
  const params = JSON.parse(query.get('params') ?? 'null') ?? undefined;
  openWhenReady(() => {
    const isKnown = masterNavigator.knows(route);
    if (isKnown) masterNavigator.navigate(route, params);
    return isKnown;
  });
}
