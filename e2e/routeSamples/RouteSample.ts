import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { Surroundings } from '../browserTest';

export type RouteSample<Params = unknown> = {
  /** The route exists only before a login. */
  loggedOut?: true;
} & (
  | ((undefined extends Params ? { params?: Params } : { params: Params }) & { open?: undefined })
  /** For a page that takes a live store or a generated address: the steps that lead to it from the home tab. */
  | { open(surroundings: Surroundings): Promise<void> }
);

export type RouteSamples = { [Name in RouteName]?: RouteSample<RouteParams<Name>> };

export const ignore = () => {};
