import { type ComponentType, lazy, Suspense } from 'react';
import { NotBuiltScreen } from './NotBuiltScreen';
import { PageLoading } from './PageLoading';

// Each page reads its own parameters from its route.
// biome-ignore lint/suspicious/noExplicitAny: a route table holds pages of every kind of props
export type Page = ComponentType<any>;

/** Loads a page's code; called when the route is first opened. */
export type PageLoader = () => Promise<Page>;

/** Marks a route whose name is in use and whose page is still to come. */
export const notBuilt = 'notBuilt';

export type RouteTable = Record<string, PageLoader | typeof notBuilt>;

export interface RouteEntry {
  name: string;
  getComponent(): Page;
}

function loadedOnFirstUse(name: string, load: PageLoader): () => Page {
  let page: Page | undefined;
  return () => {
    if (page) return page;
    const Content = lazy(async () => ({ default: await load() }));
    page = (props: object) => (
      <Suspense fallback={<PageLoading />}>
        <Content {...props} />
      </Suspense>
    );
    page.displayName = name;
    return page;
  };
}

export function routeEntries(table: RouteTable): RouteEntry[] {
  return Object.entries(table).map(([name, page]) => ({
    name,
    getComponent: page === notBuilt ? () => NotBuiltScreen : loadedOnFirstUse(name, page),
  }));
}
