/*
 * Checks the logged form of a usage event, for a key with a label and for one without.
 */
import { GlobalData } from '../provider/GlobalData';
import { buryingPoint } from './buryingPoint';

test.each([
  ['useImageSearch', { eventType: 'useImageSearch', eventLabel: '使用以图搜款' }],
  ['unknown', { eventType: 'own' }],
])('a development build logs the event %s with the user and the table row', (key, event) => {
  const kwlog = jest.fn();
  GlobalData.provider = { dev: 'dev', kwlog, userInfo: { epid: 1, id: 7, mac: 'm', productCode: 'vek' } };
  buryingPoint(key, { eventType: 'own' });
  // The strings must match exactly, key order included. `sn` is undefined here, so
  // `JSON.stringify` drops it.
  expect(kwlog.mock.calls).toEqual([
    [`埋点:${JSON.stringify({ productCode: 'vekAndroid', epId: 1, userId: 7, zrCode: 'm', ...event })}`],
  ]);
});
