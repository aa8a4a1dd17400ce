/*
 * Checks the list of stock value by price on two levels. The helpers for column widths and price
 * columns get plain data, while the store is resolved from the container and works against one
 * local service that these tests share. A press or a filter is judged by the parameters of the
 * last recorded request, so a load must be awaited before they are read.
 */
import { container } from '@client/base/container/storeContainer';
import { type PricedStockRow, stockOps } from '@client/contract/stock';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { computeColumnWidths } from './computeColumnWidths';
import { InvValueByPriceListStore } from './InvValueByPriceListStore';
import { parsePriceCols } from './parsePriceCols';

let service: TestService;
// The service has to run before the session starts, because the session is loaded from it.
beforeAll(async () => {
  service = await TestService.start();
  await startLoadedTestSession(service);
});
afterAll(() => service.stop());

test.each([
  ['portrait, one price', 390, 6, 1, [40, 67, 93, 61, 55, 73, 12]],
  ['portrait, no price', 390, 6, 0, [40, 82, 113, 75, 68, 12]],
  ['landscape, two prices', 800, 8, 2, [40, 119, 165, 108, 98, 129, 129, 12]],
  ['landscape, three prices', 844, 9, 3, [40, 107, 150, 98, 89, 116, 116, 116, 12]],
  ['an unknown width', 0, 6, 1, [40, 60, 72, 52, 48, 64, 12]],
])('column widths: %s', (_, width, visible, prices, expected) => {
  // A pair is a weight and a minimum width; weight 0 marks a fixed column. For 390 with one price,
  // the first six columns share the width: 390 - 40 leaves 350 for a weight sum of 6, so weight
  // 1.15 gives 67 and 1.6 gives 93. The last 12 lies beyond the visible part. With width 0 the
  // minimum widths are expected.
  const sizes: [number, number][] = [
    [0, 40],
    [1.15, 60],
    [1.6, 72],
    [1.05, 52],
    [0.95, 48],
    ...Array.from({ length: prices }, (): [number, number] => [1.25, 64]),
    [0, 12],
  ];
  const specs = sizes.map(([weight, minWidth], index) => ({ key: String(index), weight, minWidth }));
  expect([...computeColumnWidths(specs, width, visible).values()]).toEqual(expected);
});

test('the price columns follow their places; hidden and unknown ones are left out', () => {
  // The places mix numbers and numeric strings: '1' has to come before 2, and an entry without a
  // place goes last. The price type comes out as a string, and a missing label is filled in for
  // type 0 but stays empty for type 5.
  const content = {
    second: { priceType: '1', label: 'Retail', colIndex: 2 },
    last: { priceType: 5 },
    first: { priceType: 0, colIndex: '1' },
    hidden: { priceType: '2', type: 'hidden' },
    noPrice: { label: 'Shop' },
    nothing: null,
  };
  expect(parsePriceCols({ fieldStatus: { content } })).toEqual([
    { priceType: '0', colKey: 'first', label: 'Purchase price' },
    { priceType: '1', colKey: 'second', label: 'Retail' },
    { priceType: '5', colKey: 'last', label: '' },
  ]);
  expect(parsePriceCols({})).toEqual([]);
});

test('presses on a price sort up, down and not at all, until the price is gone', async () => {
  const store = container.resolve(InvValueByPriceListStore);
  // The order is read from the request and not from the store, so a press counts only once a
  // reload has sent it.
  const sortAfterPress = async () => {
    store.onColSortItemClick({ dataIndex: 'price1' });
    await store.load(true);
    const { sortField, sortfieldOrder } = service.callsOf(stockOps.valueByPrice).at(-1)!.params;
    return [sortField, sortfieldOrder];
  };
  await store.load(true);
  expect(store.bottomItems.map(({ title }) => title).slice(0, 3)).toEqual([
    'Quantity',
    'Purchase price',
    '零售价',
  ]);
  expect(await sortAfterPress()).toEqual(['price1', '0']);
  expect(await sortAfterPress()).toEqual(['price1', '1']);
  expect(await sortAfterPress()).toEqual([undefined, undefined]);

  // A fourth press sorts by the price again, so there is a sort to lose when the next response no
  // longer has the price column.
  await sortAfterPress();
  service.change(stockOps.valueByPrice, { fieldStatus: {} });
  await store.load(true);
  // Without true the load goes on to page 2, which does not ask for the sums again.
  await store.load();
  expect(store.sortParams).toEqual({});
  const { search_sum, curpageno } = service.callsOf(stockOps.valueByPrice).at(-1)!.params;
  expect([curpageno, search_sum]).toEqual(['2', undefined]);
});

test('the filters and the search text of the stock value are taken over', async () => {
  const store = container.resolve(InvValueByPriceListStore);
  // Empty values must not reach the request: the open end of the date range and the blank season
  // are left out. The brand is sent by its paramValue '3', not by the shown text.
  store.setRouteParam({
    searchText: 'coat',
    defaultFilterParams: {
      marketdate: { start: '2026-01-01', end: '' },
      brandid: { value: 'Cotton', paramValue: '3' },
      seasonid: { value: '', paramValue: '' },
    },
  });
  await store.load(true);
  expect(service.callsOf(stockOps.valueByPrice).at(-1)!.params['jsonparam']).toEqual({
    code: 'coat',
    marketdate1: '2026-01-01',
    brandid: '3',
  });
});

test('the quantity in the table is followed by its unit', () => {
  const store = container.resolve(InvValueByPriceListStore);
  // A row without a quantity has to give an empty text, not a unit standing alone.
  const shown = (record: object) => store.getItemFormModel(record as PricedStockRow).tableData!['invnum'];
  expect(shown({ invnum: '-1200', show_styleUnit: 'box' })).toBe('-1,200box');
  expect(shown({ show_styleUnit: 'box' })).toBe('');
});
