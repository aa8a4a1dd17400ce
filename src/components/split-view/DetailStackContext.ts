import { type ComponentType, createContext } from 'react';

export interface DetailStackProps {
  /** The page at the bottom while no row is chosen; it comes first, before the client's pages. */
  emptyPage: { name: string; getComponent(): ComponentType };
}

/** The stack of pages that a right pane can show, given by the app that has the route table. */
export const DetailStackContext = createContext<ComponentType<DetailStackProps> | null>(null);
