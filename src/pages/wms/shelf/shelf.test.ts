import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { goodsPositionOps, type PositionGoodsRow, ShellFlag } from '@client/contract/goodsPositions';
import { locationOps } from '@client/contract/locations';
import { type GoodsRow, selectMatOps } from '@client/contract/selectMats';
import { LocationModel } from '@client/contract/warehouse';
import { waitFor } from '@testing-library/react-native';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { PositionAdminStore } from './PositionAdminStore';
import { pictureUrls } from './pictureUrls';
import { SimpleGoodsShelfStore } from './SimpleGoodsShelfStore';
import { actionTypeOf, childTitle, formateData } from './shelfItems';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

const row = (id: string, styleId: string, colorId: string, sizeName = 'M') =>
  ({
    id,
    styleId,
    colorId,
    colorName: `colour ${colorId}`,
    sizeName,
    flag: ShellFlag.up,
  }) as PositionGoodsRow;

test('a card without a signed picture address shows the plain one', () => {
  const rows = [{ ...row('a', '12', '20'), fileUrl: 'https://host/a.png' }];
  expect(formateData(rows, LocationModel.style)[0]!.url).toBe('https://host/a.png');
});

test.each<[Partial<GoodsRow>, string[]]>([
  [{ fileidSigned: 'a,b', centerDocThumbUrls: [{ urls: 'c' }] }, ['a', 'b']],
  [{ fileidSigned: '', centerDocThumbUrls: [{ urls: 'c' }, { urls: 'd' }] }, ['c']],
  [{ centerDocThumbUrls: [{ urls: ['c', 'd'] }] }, ['c', 'd']],
  [{ centerDocThumbUrls: [] }, []],
])('the pictures of %j', (row, urls) => {
  expect(pictureUrls(row as GoodsRow, row.centerDocThumbUrls)).toEqual(urls);
});

test('positions that the service does not count are counted once all are loaded', async () => {
  await startLoadedTestSession(service);
  const rows = Array.from({ length: 21 }, (_, index) => ({ locationId: `${index}` }));
  service.change(locationOps.goodsLocations, { data: { rows: rows.slice(0, 20) } });
  service.change(locationOps.goodsLocations, { data: { rows: rows.slice(20) } });
  const store = container.resolve(PositionAdminStore);
  const counts = [store.count];
  for (const page of [1, 2]) {
    await store.load(page);
    counts.push(store.count);
  }
  expect(counts).toEqual([undefined, undefined, 21]);
});

test.each([
  [LocationModel.location, []],
  [Number.NaN, []],
  [
    LocationModel.style,
    [
      ['3', 'b', ''],
      ['12', 'a c d', ''],
    ],
  ],
  [
    LocationModel.color,
    [
      ['3', 'b', 'b'],
      ['12', 'a c d', 'd a'],
    ],
  ],
  [
    LocationModel.sku,
    [
      ['3', 'b', 'b'],
      ['12', 'a c d', 'a c d'],
    ],
  ],
])('the cards of location model %s', (model, cards) => {
  const rows = [row('a', '12', '20'), row('b', '3', '1'), row('c', '12', '20'), row('d', '12', '7')];
  expect(
    formateData(rows, model).map(({ styleId, pks, children }) => [
      styleId,
      pks?.join(' '),
      children.map(({ id }) => id).join(' '),
    ]),
  ).toEqual(cards);
});

test('a colour without a size has no comma', () => {
  expect(childTitle(row('a', '1', '2'), LocationModel.sku)).toBe('colour 2, M');
  expect(childTitle(row('a', '1', '2', ''), LocationModel.sku)).toBe('colour 2');
});

async function openedCard(model: LocationModel) {
  await startLoadedTestSession(service, { params: { dres_location_mode: String(model) } });
  const { dataList = [] } = await send(selectMatOps.goods, {
    curpageno: 1,
    pagesize: 2,
    jsonparam: { flag: '0' },
  });
  const store = container.resolve(SimpleGoodsShelfStore);
  store.setLocationId('2');
  store.gotoEdit(dataList[0]!);
  await waitFor(() => expect(store.styleShellListItem).toBeDefined());
  return { store, goods: dataList };
}

const position = { invId: '1', locationId: '2' };
const goodsOn = async () =>
  (await send(goodsPositionOps.goods, { jsonParam: position, pageNo: 1, pageSize: 100 })).data?.rows ?? [];

test.each([LocationModel.style, LocationModel.color, LocationModel.sku])(
  'goods are put on a position and taken off again with location model %s',
  async (model) => {
    const { store } = await openedCard(model);
    const item = store.styleShellListItem!;
    expect(item.showUpStatus).toBe(false);
    expect(actionTypeOf(item)).not.toBe(ShellFlag.up);

    const skuInfos = item.children[0]?.skuInfo ? [item.children[0].skuInfo] : item.skuInfos!;
    await send(goodsPositionOps.putUp, { jsonParam: { ...position, skuInfos } });
    await send(goodsPositionOps.putUp, { jsonParam: { ...position, skuInfos } });
    await store.loadGoodsShelfInfo();
    expect(store.styleShellListItem?.showUpStatus).toBe(model === LocationModel.style);

    const [card] = formateData(await goodsOn(), model);
    await send(goodsPositionOps.takeDown, { jsonParam: { ...position, pks: card!.pks! } });
    expect(await goodsOn()).toEqual([]);
  },
);

test('when the goods of the next style do not load, those of the former one are not shown', async () => {
  const { store, goods } = await openedCard(LocationModel.sku);
  service.fail(goodsPositionOps.shelf, { code: -1, msg: 'Busy' });
  store.gotoEdit(goods[1]!);
  await waitFor(() => expect(service.callsOf(goodsPositionOps.shelf)).toHaveLength(2));
  expect(store.selectText).toBe(goods[1]!.code);
  expect(store.styleShellListItem).toBeUndefined();
});

test('after a failed search, scrolling does not mix the goods of two searches', async () => {
  const { store } = await openedCard(LocationModel.sku);
  await store.load(true);
  const rows = store.items;
  store.setSearchText('0');
  service.fail(selectMatOps.goods, { code: -1, msg: 'Busy' });
  await expect(store.load(true)).rejects.toThrow('Busy');
  await store.load(false);
  const { jsonparam, curpageno } = service.callsOf(selectMatOps.goods).at(-1)!.params;
  expect([curpageno, jsonparam, rows.length > 0]).toEqual([
    '1',
    expect.objectContaining({ stylename: '0' }),
    true,
  ]);
  expect(store.items.every(({ name, code }) => `${name}${code}`.includes('0'))).toBe(true);
});
