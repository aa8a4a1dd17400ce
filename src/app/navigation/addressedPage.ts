import { masterNavigator } from '@/core/navigation/masterNavigator';

/** Opens a page. Returns false if it cannot be opened yet. */
type Opening = () => boolean;

let waiting: Opening | undefined;

/** Retries opening the pending page. Called after each navigation. */
export function openAddressedPage(): void {
  if (!waiting?.()) return;
  waiting = undefined;
  // In production a reload starts at the first page; in development it reopens this one.
  if (!__DEV__) globalThis.history?.replaceState(globalThis.history.state, '', globalThis.location.pathname);
}

export function openWhenReady(opening: Opening): void {
  waiting = opening;
  openAddressedPage();
}

/**
 * For development: opens the page and parameters named in the browser URL, e.g.
 * `/?route=CustomerSelect&params={"excludeIds":"7"}`, as soon as its navigator is mounted.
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
