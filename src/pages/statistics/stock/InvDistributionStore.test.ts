/*
 * Checks the sums and the masking of the stock distribution against a local test service. Each
 * test hands its rows to load, which prepares the session and the service's answer, then resolves
 * a store and loads it.
 */
import { container } from '@client/base/container/storeContainer';
import { goodsStatisticOps, type ShopStockRow } from '@client/contract/goodsStatistics';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { InvDistributionStore } from './InvDistributionStore';

/**
 * Shared by the tests of this file, so each load replaces the answer that the service gives for
 * the stock.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * The rows carry only the ids, so the shop names expected below have to come from this list in the
 * session.
 */
const SHOPS = [
  { id: '1', name: 'East' },
  { id: '2', name: 'West' },
];

/** The service names no shops. */
const stock = (shop: string, color: string, size: string, invnum: string) =>
  ({
    invid: SHOPS.find(({ name }) => name === shop)?.id,
    colorid: color,
    propdresColorName: color,
    sizeid: size,
    propdresSizeName: size,
    invnum,
  }) as ShopStockRow;

/**
 * Session and answer must be in place before the store loads.
 */
async function load(dataList: ShopStockRow[]) {
  startTestSession(service).basicDictModel = { invByStockV2: SHOPS };
  service.change(goodsStatisticOps.stock, { dataList });
  const store = container.resolve(InvDistributionStore);
  await store.load('10001');
  return store;
}

test('a stock is summed by shop, and by colour and size', async () => {
  const { total, shops, colors } = await load([
    stock('East', 'Red', 'S', '1.5'),
    stock('East', 'Blue', 'S', '4'),
    stock('West', 'Red', 'S', '-0.2'),
    stock('West', 'Red', 'M', '3'),
  ]);
  // East is 1.5 + 4 = 5.5 and West is -0.2 + 3 = 2.8, together 8.3. The negative stock is
  // subtracted and not dropped.
  expect([total, shops.map(({ name, num }) => [name, num])]).toEqual([
    8.3,
    [
      ['East', 5.5],
      ['West', 2.8],
    ],
  ]);
  // Red S adds up across both shops: 1.5 - 0.2 = 1.3. Red precedes Blue, as in the rows.
  expect(
    colors.map(({ name, sizes }) => [name, ...sizes.map(({ name: size, num }) => `${size} ${num}`)]),
  ).toEqual([
    ['Red', 'S 1.3', 'M 3'],
    ['Blue', 'S 4'],
  ]);
});

// The row still carries the number 1, yet naming invnum as unauthorized must mask the total, the
// shop and the size alike.
test('a stock that the user may not see is masked everywhere', async () => {
  const row = { ...stock('East', 'Red', 'S', '1'), fullyUnauthorizedFields: ['invnum'] };
  const { total, shops, colors } = await load([row]);
  expect([total, shops[0]?.num, colors[0]?.sizes[0]?.num]).toEqual(['***', '***', '***']);
});
