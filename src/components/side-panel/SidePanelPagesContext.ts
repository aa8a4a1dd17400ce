import { type ComponentType, createContext } from 'react';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/** A route's screen with initial parameters, optionally under another route name. */
export interface SidePanelPage<Name extends RouteName = RouteName> {
  route: Name;
  params?: RouteParams<Name>;
  name?: string;
}

export interface SidePanelStackProps {
  /** The first page is shown first. Every other route of the main stack can be pushed too. */
  pages: readonly SidePanelPage[];
}

/** The navigator of a side panel. The app layer provides it because it owns the route table. */
export const SidePanelPagesContext = createContext<ComponentType<SidePanelStackProps> | null>(null);
