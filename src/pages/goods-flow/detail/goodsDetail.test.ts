import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { goodsOps } from '@client/contract/goods';
import { chatApp } from '@client/platform/chat-app/simulator';
import { waitFor } from '@testing-library/react-native';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { GoodsBaseDetailStore } from './GoodsBaseDetailStore';
import { getSkuPriceRange, multiUnitText, priceInfoOf } from './goodsDetailModel';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
afterEach(() => toast.dismiss());

async function open(id: string) {
  const store = container.resolve(GoodsBaseDetailStore);
  store.id = id;
  await store.load();
  return store;
}

test.each([
  [['100', '120', 'x', undefined], '100 ~ 120'],
  [['100', ''], '0 ~ 100'],
  [['99.5'], '99.5'],
  [[], ''],
])('the SKU prices %j have the range "%s"', (prices, range) => {
  expect(
    getSkuPriceRange(
      'stdprice1',
      prices.map((stdPrice1) => ({ stdPrice1 })),
    ),
  ).toBe(range);
});

test('only the first two prices show without a value, and the purchase price needs its right', () => {
  const record = { stdprice1: '10', stdprice2: '', stdprice3: '0', stdprice4: '5', purprice: '3' };
  const info = priceInfoOf(record, {
    priceTypes: [1, 2, 3, 4].map((sid) => ({ sid, name: `P${sid}` })),
    ...{ hasSkuPriceFlag: false, showsPurchasePrice: false, showsProcessPrice: false, showsTagPrice: false },
    round: String,
  });
  expect(info).toEqual({
    importPriceInfo: [
      { title: 'P1', value: '10' },
      { title: 'P2', value: '' },
    ],
    secondPriceInfo: [{ title: 'P4', value: '5' }],
  });
});

test("a unit listed before the base unit is worded with the record's unit", () => {
  const units = [
    { unitName: 'box', num: 10, unitId: 2 },
    { unitName: 'pc', num: '1' },
  ];
  expect(multiUnitText({ show_unit: 'piece', multiUnit: JSON.stringify(units) })).toBe('pc(1box=10piece)');
});

test('price ranges end when the SKU prices are switched off', async () => {
  const table = (await startLoadedTestSession(service, { params: { sc_enableSkuPrice: '1' } })).table(styles);
  const { id } = table.all().find(({ skuPriceFlag }) => skuPriceFlag === '1')!;
  const store = await open(id);
  expect(store.goodsBaseDetail?.importPriceInfo[0]?.canJump).toBe(true);
  table.change(id, { skuPriceFlag: '0', stdprice1: '77' });
  await store.load();
  expect(store.goodsBaseDetail?.importPriceInfo[0]).toEqual({ title: expect.any(String), value: '77' });
});

test('a sub-style is requested once and created once per shop', async () => {
  const table = (await startLoadedTestSession(service)).table(styles);
  const store = await open('10003');
  await Promise.all([store.createSubStyle(), store.createSubStyle()]);
  expect(service.callsOf(goodsOps.createSubStyle)).toHaveLength(1);
  expect((await open('10003')).model?.hasSubStyleOfCurShop).toBe(true);
  await store.createSubStyle();
  expect(table.all().filter(({ parentId }) => parentId === '10003')).toHaveLength(1);
});

test('the card names the style, and its failure is shown', async () => {
  await startLoadedTestSession(service);
  const store = await open('10003');
  await store.shareGoodsToWechat();
  expect(chatApp.cards.at(-1)).toMatchObject({
    userName: 'sample_catalogue',
    path: expect.stringMatching(/mpErpId=\d+&spuId=10003$/),
  });
  const show = jest.spyOn(toast, 'show');
  chatApp.failure = new Error('Refused');
  await store.shareGoodsToWechat();
  await waitFor(() => expect(show).toHaveBeenCalledWith('Refused', 3));
});
