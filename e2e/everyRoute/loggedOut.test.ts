import { builtRoutesWithoutSample } from '../routeSamples/routeSamples';
import { openLoggedOutRoutes } from './openEveryRoute';

test('every built route has an entry in routeSamples', () => {
  expect(builtRoutesWithoutSample).toEqual([]);
});

openLoggedOutRoutes('phone');
openLoggedOutRoutes('pad');
