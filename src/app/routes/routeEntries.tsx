import { LoadedPage, PageCode } from './LoadedPage';
import { NotBuiltScreen } from './NotBuiltScreen';
import { notBuilt, type Page, type PageLoader, type RouteTable } from './route';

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
    const page = load === notBuilt ? NotBuiltScreen : loadedOnFirstUse(name, load);
    return { name, getComponent: () => page };
  });
}
