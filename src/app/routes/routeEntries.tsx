import { lazy, Suspense } from 'react';
import { NotBuiltScreen } from './NotBuiltScreen';
import { PageLoading } from './PageLoading';
import { notBuilt, type Page, type PageLoader, type RouteTable } from './route';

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
