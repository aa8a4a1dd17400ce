import { type ComponentType, createContext } from 'react';

export interface DetailStackProps {
  /** The bottom page while no row is selected. It is registered before the client's pages. */
  emptyPage: { name: string; getComponent(): ComponentType };
}

/** The right pane's stack, provided by the app layer, which has the route table. */
export const DetailStackContext = createContext<ComponentType<DetailStackProps> | null>(null);
