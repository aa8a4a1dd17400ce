import { builtRoutesWithoutSample } from '../routeSamples';
import { openLoggedOutRoutes } from './openEveryRoute';

test('every built route has an entry in routeSamples.ts', () => {
  expect(builtRoutesWithoutSample).toEqual([]);
});

openLoggedOutRoutes('phone');
openLoggedOutRoutes('pad');
