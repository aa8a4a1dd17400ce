import type { ComponentType } from 'react';

// Each page reads its own parameters from its route.
// biome-ignore lint/suspicious/noExplicitAny: a route table holds pages of every kind of props
export type Page = ComponentType<any>;

/** Loads a page's code; called when the route is first opened. */
export type PageLoader = () => Promise<Page>;

/** Marks a route whose name is in use and whose page is still to come. */
export const notBuilt = 'notBuilt';

export type RouteTable = Record<string, PageLoader | typeof notBuilt>;
