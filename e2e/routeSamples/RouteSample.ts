import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { Surroundings } from '../browserTest';

export type RouteSample<Params = unknown> = {
  /** The route exists only before a login. */
  loggedOut?: true;
  /** Until the user has scanned or chosen something, or where a browser lacks a device, the page shows no rows. */
  startsEmpty?: true;
} & (
  | ((undefined extends Params ? { params?: Params } : { params: Params }) & { open?: undefined })
  /** For a page that takes a live store or a generated address: the steps that lead to it from the home tab. */
  | { open(surroundings: Surroundings): Promise<void> }
);

export type RouteSamples = { [Name in RouteName]?: RouteSample<RouteParams<Name>> };

export const ignore = () => {};

/** Opens a page after requests that give it something to show. */
export const afterRequests = <Name extends RouteName>(
  route: Name,
  prepare: (service: Surroundings['service']) => Promise<RouteParams<Name>>,
) => ({
  open: async ({ client, service }: Surroundings) =>
    client.navigate({ route, params: await prepare(service) }),
});
