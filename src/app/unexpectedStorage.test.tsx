/*
 * Starts the app on a device where reading any key but the session's gives valid JSON with
 * unusable `data`, and expects the requested page to open all the same.
 */
import { keyValueStore } from '@client/platform/key-value';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { currentRoute, renderPage } from './testing/renderPage';

afterEach(() => jest.restoreAllMocks());

test.each<[string, unknown, RouteName, object | undefined]>([
  ['null', null, 'TotalGoodsInv', { pk: '10003' }],
  ['a text', 'text', 'PersonalFontSetting', undefined],
  ['a list', [null], 'AggregateSearch', undefined],
])('the client starts and opens pages when %s is stored under every key', async (_, data, route, params) => {
  // Bound before the spy takes its place, so that `lastUserMessage`, which the launch stores, is
  // still really read and the user stays logged in.
  const get = keyValueStore.get.bind(keyValueStore);
  await renderPage(route, params as never, {
    async beforeLaunch() {
      jest
        .spyOn(keyValueStore, 'get')
        .mockImplementation((key) =>
          key === 'lastUserMessage' ? get(key) : Promise.resolve(JSON.stringify({ data })),
        );
    },
  });
  // The error page would have replaced the navigator.
  expect(currentRoute().name).toBe(route);
});
