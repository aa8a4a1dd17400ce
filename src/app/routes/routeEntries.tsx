/*
 * Turns a table of page loaders into a list of named entries, wrapping each loader in a `PageCode`
 * that `LoadedPage` renders with the props it is given.
 */
import { LoadedPage, PageCode } from './LoadedPage';
import type { Page, PageLoader, RouteTable } from './route';

export interface RouteEntry {
  name: string;
  getComponent(): Page;
  initialParams?: object;
}

function loadedOnFirstUse(name: string, load: PageLoader): Page {
  const code = new PageCode(load);
  return Object.assign((given: object) => <LoadedPage code={code} given={given} />, { displayName: name });
}

export function routeEntries(table: RouteTable): RouteEntry[] {
  return Object.entries(table).map(([name, load]) => {
    // Made once, outside `getComponent`, so repeated calls return the same component; a new one
    // each time would make React remount the page and lose its state.
    const page = loadedOnFirstUse(name, load);
    return { name, getComponent: () => page };
  });
}
