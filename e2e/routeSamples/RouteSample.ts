import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { TestService } from '../../local-server/testing';
import type { ClientPage } from '../ClientPage';

/** Where a sample opens its page: in a browser, or on an imitated Android phone. */
export interface Surroundings {
  client: Pick<
    ClientPage,
    'allowCameraAndLocation' | 'goTo' | 'navigate' | 'press' | 'tap' | 'waitForLocalData'
  >;
  service: TestService;
}

export type RouteSample<Params = unknown> = {
  /** The route exists only before a login. */
  loggedOut?: true;
  /** Mobile number of a sample login that this page is for, in place of the test's own. */
  login?: string;
  /** The page has no rows until the user scans or chooses something, or needs a device that a browser lacks. */
  startsEmpty?: true;
  /** Text on the page need not outlive it: the page below has taken it over, or it is a message that was not sent. */
  mayDropInput?: true;
  /** The check boxes only choose what a button of the page works on. */
  mayDropTicks?: true;
} & (
  | ((undefined extends Params ? { params?: Params } : { params: Params }) & { open?: undefined })
  /** For a page that takes a live store or a generated address: the steps that lead to it from the home tab. */
  | { open(surroundings: Surroundings): Promise<void> }
);

export type RouteSamples = { [Name in RouteName]?: RouteSample<RouteParams<Name>> };

export const ignore = () => {};

/** Opens a page after `prepare` has created the data that it shows. */
export const afterRequests = <Name extends RouteName>(
  route: Name,
  prepare: (service: TestService) => Promise<RouteParams<Name>>,
) => ({
  open: async ({ client, service }: Surroundings) =>
    client.navigate({ route, params: await service.inUsualForm(() => prepare(service)) }),
});
