/*
 * Opens pages with answers that lack optional fields and checks that they still show what they
 * can. Each table entry names a route, the changed answers, texts to press, and texts that must or
 * must not appear. The answers are swapped before the page opens, then the presses are made, and
 * only then is the screen searched.
 */
import { customerOps } from '@client/contract/customers';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import type { Operation } from '@client/contract/operation';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { fireEvent, screen } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';

/**
 * Generic over the route name, so that `params` must fit the route given beside it.
 */
interface Page<Name extends RouteName = RouteName> {
  route: Name;
  params: RouteParams<Name>;
  /** What the first requests get, or as many as `times` says. */
  responses: [operation: Pick<Operation, 'id'>, fields: object, times?: number][];
  /** Pressed one after another. */
  presses?: string[];
  shows: (string | RegExp)[];
  /**
   * Typically a label that would be left without its value, such as 'Days owed:' with nothing
   * after it.
   */
  hides?: RegExp;
}

/**
 * Checks an entry against its own route, then widens the type so that entries for different routes
 * fit in one table.
 */
const page = <Name extends RouteName>(definition: Page<Name>) => definition as unknown as Page;

/**
 * What the owed lines have in common; the amounts are added where it is used.
 */
const owedLine = {
  billId: '7',
  billNo: 'B7',
  detId: '1',
  colorId: '1',
  color: 'Red',
  sizeId: '1',
  size: 'M',
};

// Some entries come in pairs. 73 and ¥4,567 must appear whether they arrive as `buytimes` and
// `saleSum` in the sum row, or as `outCount` and `outMoney` when that row is missing. Likewise, an
// order group without `restDays` must show no empty label, while one with '12' shows 'Days owed:
// 12'.
test.each([
  page({
    route: 'CustomerInfoNew2',
    params: { id: '2002' },
    responses: [
      [
        owedGoodsOps.orderGroups,
        { data: { rows: [{ styleId: '1', styleCode: 'A1', restNum: '3' }], count: 1 } },
      ],
      [owedGoodsOps.orderLines, { data: { rows: [{ ...owedLine, totalNum: '5', restNum: '3' }] } }, 2],
    ],
    presses: ['A1'],
    shows: ['Red,M'],
    hides: /^Days owed: *$/,
  }),
  page({
    route: 'CustomerStatistics',
    params: { id: '2002', showPortrait: true },
    responses: [
      [customerOps.monthlyMoney, { dataList: [{ monthMoney: '5' }, { month: '2026-01' }] }],
      [customerOps.goodsTaken, { sumrow: { buytimes: '73', saleSum: '4567' } }],
    ],
    shows: ['73', '¥4,567'],
  }),
  // The same figures under other names.
  page({
    route: 'CustomerInfoNew2',
    params: { id: '2002' },
    responses: [
      [owedGoodsOps.orderGroups, { data: { rows: [{ styleCode: 'A1', restDays: '12' }], count: 1 } }],
    ],
    shows: ['Days owed: 12'],
  }),
  page({
    route: 'CustomerStatistics',
    params: { id: '2002', showPortrait: true },
    responses: [
      [customerOps.figures, { outCount: '73', outMoney: '4567' }],
      [customerOps.goodsTaken, { sumrow: undefined }],
    ],
    shows: ['73', '¥4,567'],
  }),
  page({
    route: 'CustomerList',
    params: undefined,
    responses: [[customerOps.list, { dataList: [{ id: '1', dwname: 'Ann', delflag: '0' }] }, 9]],
    shows: ['Ann'],
    hides: /bought/,
  }),
  page({
    route: 'CustomerAccount',
    params: { dwid: '2002' },
    responses: [[customerOps.accountMovements, { dataList: [{ id: '7', billno: 'B7', totalmoney: '70' }] }]],
    shows: ['#B7', '¥70', 'Void', 'Share', 'Print'],
  }),
  page({
    route: 'GoodsStatisticsScreen',
    params: { param: { id: '10003' } },
    responses: [[goodsStatisticOps.buyers, { dataList: [{ dwid: '2002', dwxxname: 'Ann', backnum: '1' }] }]],
    presses: ['Sales', 'Ann'],
    shows: ['Sales records'],
  }),
])(
  '$route opens without optional fields',
  async ({ route, params, responses, presses = [], shows, hides }) => {
    await renderPage(route, params, {
      beforeOpen(service) {
        // Each answer is copied, so the table's own object is not the one handed to the service.
        for (const [operation, fields, times] of responses) service.change(operation, { ...fields }, times);
      },
    });
    // Waiting for each text lets the content opened by the previous press arrive first. A text can
    // occur more than once, and the last match is pressed. `findAllByText` rejects when nothing
    // matches, so there is always a last one.
    for (const text of presses) fireEvent.press((await screen.findAllByText(text)).at(-1)!);
    for (const text of shows) await screen.findAllByText(text, { includeHiddenElements: true });
    // Comes after the expected texts were found, when the data is on screen; on a page still
    // loading it would prove little. `queryByText` throws on several matches, so more than one bad
    // text fails the test too.
    expect(screen.queryByText(/undefined|NaN|Invalid/)).toBeNull();
    if (hides) expect(screen.queryByText(hides)).toBeNull();
  },
);
