/*
 * Checks that no route lacks a sample, then opens the logged-out routes on both devices.
 */
import { routesWithoutSample } from '../routeSamples/routeSamples';
import { openLoggedOutRoutes } from './openEveryRoute';

test('every route has an entry in routeSamples', () => {
  expect(routesWithoutSample).toEqual([]);
});

openLoggedOutRoutes('phone');
openLoggedOutRoutes('pad');
