/*
 * Checks the rules behind a style's detail page on two levels. The first cases call the pure
 * functions for prices, units, properties and URLs with hand-made records. The later ones start a
 * session against a local test server, open a detail store on a seeded style and look at its
 * state, the server's tables or the simulated album and chat app. Server replies and parameters
 * are changed before the store loads, since the load is what reads them.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { type GoodsRecord, goodsOps } from '@client/contract/goods';
import { chatApp } from '@client/platform/chat-app/simulator';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { waitFor } from '@testing-library/react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { User } from '@/core/session/User';
import { UserStore } from '@/core/session/UserStore';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { factoryProductUrl, sizeTableUrl } from './factoryUrls';
import { GoodsBaseDetailStore } from './GoodsBaseDetailStore';
import {
  getSkuPriceRange,
  multiUnitText,
  otherInfoOf,
  priceInfoOf,
  withShopPrices,
} from './goodsDetailModel';
import { resolveInvAdjustPk } from './subStyle';

/**
 * One server runs for the whole file. Each test that needs it starts its own session on it.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
// Keeps a toast raised by one test from lasting into the next.
afterEach(() => toast.dismiss());

/**
 * The id has to be set before load(), which fetches the style that the id names.
 */
async function open(id: string) {
  const store = container.resolve(GoodsBaseDetailStore);
  store.id = id;
  await store.load();
  return store;
}

// An empty string converts to 0 and so becomes the low end of the second range. 'x' and undefined
// convert to NaN and are left out, and equal ends collapse into a single number.
test.each([
  [['100', '120', 'x', undefined], '100 ~ 120'],
  [['100', ''], '0 ~ 100'],
  [['99.5'], '99.5'],
  [[], ''],
])('the SKU prices %j have the range "%s"', (prices, range) => {
  // The field is given in the record's spelling, stdprice1, while the rows spell it stdPrice1. The
  // function has to bridge the two.
  expect(
    getSkuPriceRange(
      'stdprice1',
      prices.map((stdPrice1) => ({ stdPrice1 })),
    ),
  ).toBe(range);
});

test('only the first two prices show without a value, and the purchase price needs its right', () => {
  const record = { stdprice1: '10', stdprice2: '', stdprice3: '0', stdprice4: '5', purprice: '3' };
  // Rounding with String leaves the prices as written, so the expected values can be read straight
  // from the record.
  const info = priceInfoOf(record, {
    priceTypes: [1, 2, 3, 4].map((sid) => ({ sid, name: `P${sid}` })),
    ...{ hasSkuPriceFlag: false, showsPurchasePrice: false, showsProcessPrice: false, showsTagPrice: false },
    round: String,
  });
  // P2 stays although it is empty, because it is among the first two. P3 comes later and its "0"
  // drops it. The purchase price of 3 is absent because its flag is off.
  expect(info).toEqual({
    importPriceInfo: [
      { title: 'P1', value: '10' },
      { title: 'P2', value: '' },
    ],
    secondPriceInfo: [{ title: 'P4', value: '5' }],
  });
});

test("a unit listed before the base unit is worded with the record's unit", () => {
  // The box is read while the base is still "piece", which gives "1box=10piece". The pc, with the
  // number 1, then becomes the base in front of the brackets.
  const units = [
    { unitName: 'box', num: 10, unitId: 2 },
    { unitName: 'pc', num: '1' },
  ];
  expect(multiUnitText({ show_unit: 'piece', multiUnit: JSON.stringify(units) })).toBe('pc(1box=10piece)');
});

// The rows come in the fixed order of the property list, whatever the order of the record's
// fields.
test.each([
  [{}, ['0.9', 'No', 'Mill']],
  [{ goodsPropsTds: ['special'] }, ['No']],
  [{ isMultiShop: true, showsProviderCode: true }, ['0.9', 'No', 'Mill', 'F1', 'North']],
  [{ showsProvider: false }, ['0.9', 'No']],
])('the view %j shows the properties %j', (view, values) => {
  // The flag "0" is a value and shows as "No", while the empty rem gives no row in any of the
  // views.
  const record = {
    discount: '0.9',
    special: '0',
    show_dwid: 'Mill',
    orgCode: 'F1',
    show_shopid: 'North',
    rem: '',
  };
  const rows = otherInfoOf(record, {
    ...{ goodsPropsTds: [], isWms: false, isUnitManger: false, isMultiShop: false },
    ...{ showsProvider: true, showsProviderCode: false, showFirstPurinDate: false },
    ...view,
  });
  expect(rows.map(({ value }) => value)).toEqual(values);
});

test.each([
  ['a stored entry', '1', '12'],
  ['an unsaved entry', '2', ''],
  ['no entry', '3', ''],
])('with prices per shop, the price of a shop with %s', (_, shopId, price) => {
  // The second entry has no pk, so its price of 13 counts as not stored. Neither that shop nor the
  // third one, which has no entry, falls back on the record's own price of 10.
  const pricedetails = [
    { shopid: '1', pk: '7', stdprice1: '12' },
    { shopid: '2', stdprice1: '13' },
  ];
  const record = { pk: '1', code: 'A1', name: 'Shirt', stdprice1: '10', pricedetails } as GoodsRecord;
  expect(withShopPrices(record, shopId, [{ sid: 1, name: '' }]).stdprice1).toBe(price);
});

// A parent of "0" means no parent, just like undefined, so the style itself is the target. A real
// parent takes its place and sets the redirect flag.
test.each([
  [undefined, { pk: '20', isSubStyleRedirect: false }],
  ['0', { pk: '20', isSubStyleRedirect: false }],
  ['15', { pk: '15', isSubStyleRedirect: true }],
])('the stock of a style with the parent %s is adjusted on %j', (parentId, target) => {
  expect(resolveInvAdjustPk({ pk: '20', parentId })).toEqual(target);
});

test("the factory's URLs carry the server's origin and the end of the serial number", () => {
  // The path /vek1/ must disappear from the origin while port 81 stays. Of the ten digits of sn,
  // the last eight, 34567890, go into the second URL.
  const user = { sn: '1234567890', epid: '7', baseURL: 'https://a.test:81/vek1/' } as User;
  expect(factoryProductUrl('https://f.test/', user, 5)).toContain('&serverUrl=https%3A%2F%2Fa.test%3A81&');
  expect(sizeTableUrl('https://f.test/', user, 5)).toBe(
    'https://f.test/vekscmlink/share/bill/34567890/7/style-size-spec/5',
  );
});

test('one picture or all are saved, and a style without videos says so', async () => {
  await startLoadedTestSession(service);
  const store = await open('10003');
  // Counted beforehand, so that the check doesn't depend on what the album already holds.
  const before = photoAlbum.saved.length;
  await store.saveImgToPhotoLabrary(store.tempShowImgArr[1]!.uri);
  await store.saveImgToPhotoLabrary();
  await expect(store.saveAllVideosToPhotoLabrary()).rejects.toThrow();
  // One picture saved by its URL, then all of them. The rejected saving of videos adds nothing.
  expect(photoAlbum.saved).toHaveLength(before + 1 + store.tempShowImgArr.length);
});

test('SKU prices are copied without ids, and their ranges end when they are switched off', async () => {
  const table = (await startLoadedTestSession(service, { params: { sc_enableSkuPrice: '1' } })).table(styles);
  // Any seeded style with SKU prices will do, so the test doesn't depend on a fixed id.
  const { id } = table.all().find(({ skuPriceFlag }) => skuPriceFlag === '1')!;
  const store = await open(id);
  expect(store.goodsBaseDetail?.importPriceInfo[0]?.canJump).toBe(true);
  const copied = store.getCopyRows().find(({ key }) => key === 'skuPriceDTOList')?.paramValue;
  expect(copied).toContainEqual(expect.objectContaining({ stdPrice1: expect.any(String) }));
  expect(copied).not.toContainEqual(expect.objectContaining({ skuId: expect.anything() }));
  // The server's record changes and the same store loads again, which shows that a reload replaces
  // the range. The plain price of 77 comes back and canJump is gone.
  table.change(id, { skuPriceFlag: '0', stdprice1: '77' });
  await store.load();
  expect(store.goodsBaseDetail?.importPriceInfo[0]).toEqual({ title: expect.any(String), value: '77' });
});

test('the prices of a record that has only ids get the names of colours and sizes', async () => {
  const table = (await startLoadedTestSession(service, { params: { sc_enableSkuPrice: '1' } })).table(styles);
  const style = table.all().find(({ skuPriceFlag }) => skuPriceFlag === '1')!;
  // The last colour and size are taken, so that for a style with several of them a lookup that
  // returned the first name would fail.
  const [colorId, sizeId] = [style.colorids, style.sizeids].map((ids) => ids.split(',').at(-1)!);
  // The server's reply now holds a row with ids and no names, so the names have to come from the
  // lists on the record.
  service.change(goodsOps.load, { skuPriceDTOList: [{ colorId, sizeId, stdPrice1: '12.5' }] });
  const { model, skuPrices } = await open(style.id);
  const lastOf = (names = '') => names.split(',').at(-1);
  expect(skuPrices.at(-1)).toMatchObject({
    show_colorId: lastOf(model?.show_colorids),
    show_sizeId: lastOf(model?.show_sizeids),
    stdPrice1: '12.5',
  });
});

test('the configuration "1" shows the default properties', async () => {
  await startLoadedTestSession(service);
  const rowsWith = async (goodsPropsTds: string) => {
    // Must be set before the style is opened, because the property rows are read right after that
    // load.
    container.resolve(UserStore).goodsPropsTds = goodsPropsTds;
    return (await open('10003')).goodsBaseDetail!.otherInfo.map(({ title }) => title);
  };
  // With "season" as the one allowed key, the supplier is hidden. If "1" were also taken for a
  // key, the supplier would be missing there too.
  expect(await rowsWith('season')).not.toContain('Supplier');
  expect(await rowsWith('1')).toContain('Supplier');
});

test.each([undefined, '1'])(
  'a set is known by the flag of its record (%s) or of its local copy',
  async (comboFlag) => {
    const table = (await startLoadedTestSession(service)).table(styles);
    const set = table.all().find((style) => style.comboFlag === '1')!;
    // With undefined the reply says nothing, so the local copy decides: the seeded set is one and
    // 10003 isn't. With "1" the reply makes even 10003 a set.
    service.change(goodsOps.load, { comboFlag }, 2);
    expect((await open(set.id)).isComboStyle).toBe(true);
    expect((await open('10003')).isComboStyle).toBe(comboFlag === '1');
  },
);

test('a role that may not see amounts sees no prices', async () => {
  await startLoadedTestSession(service);
  const params = container.resolve(BizParamsStore);
  // Shows that the style has prices to begin with, so that the empty lists below are the work of
  // the role parameter.
  expect((await open('10003')).goodsBaseDetail?.importPriceInfo).not.toEqual([]);
  params.updateRoleParam('show_money', '0');
  expect((await open('10003')).goodsBaseDetail).toMatchObject({ importPriceInfo: [], secondPriceInfo: [] });
});

test('a sub-style is requested once and created once per shop', async () => {
  const table = (await startLoadedTestSession(service)).table(styles);
  const store = await open('10003');
  // Both calls start before either has finished, and they must share one request.
  await Promise.all([store.createSubStyle(), store.createSubStyle()]);
  expect(service.callsOf(goodsOps.createSubStyle)).toHaveLength(1);
  expect((await open('10003')).model?.hasSubStyleOfCurShop).toBe(true);
  // The shop has its sub-style by now, so a further call leaves the table with a single child of
  // 10003.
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
  // The call resolves although the chat app refuses. The failure reaches the user as a toast
  // instead, which is why the test waits for that.
  await store.shareGoodsToWechat();
  await waitFor(() => expect(show).toHaveBeenCalledWith('Refused', 3));
});
