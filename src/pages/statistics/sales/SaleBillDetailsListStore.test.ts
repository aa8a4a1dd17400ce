/*
 * Checks the list of sales lines through its store: what it requests and exports, how it keys its
 * rows, and how it colours and masks figures. Each test opens a session of its own, then loads the
 * store and reads the rows or the last request. Where the rows themselves matter, the answer of
 * the service is replaced by fixed lines.
 */
import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { saleBillOps } from '@client/contract/saleBills';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { SaleBillDetailsListStore } from './SaleBillDetailsListStore';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/**
 * Has no id, which the test of the row keys relies on.
 */
const line = { mat_code: 'A1', mat_name: 'Shirt', billno: 'XS1', num: '5', mat_money: '500', price: '100' };

async function openLines() {
  await startLoadedTestSession(service);
  return container.resolve(SaleBillDetailsListStore);
}

/**
 * Has to be called after a load has finished, since it reads the latest request at that moment.
 */
const lastParams = () => service.callsOf(saleBillOps.lineList).at(-1)!.params;

test('the request has the filters, the search text and the order, and the export has the same', async () => {
  const report = await openLines();
  await report.load(true);
  const today = dateUtil.currentDate();
  const first = lastParams();
  expect(first).toMatchObject({ curpageno: '1', pagesize: '20', prodate1: today, prodate2: today });
  // Filters without a value are left out of the request, not sent empty.
  expect(['sortField', 'stylename', 'shopid'].filter((name) => name in first)).toEqual([]);

  report.onSortItemClick({ key: 'mat_money' });
  report.setSearchText('A1');
  report.changeFilterParam('shopid', '11', 'Main shop');
  await report.load(true);
  const query = { sortField: 'mat_money', sortfieldOrder: 1, stylename: 'A1', shopid: '11' };
  // The request carries the sort order as the text '1', while the export parameters keep the
  // number 1.
  expect(lastParams()).toMatchObject({ ...query, sortfieldOrder: '1' });
  // An exact comparison, so the page number and page size must not get into the export.
  expect(report.getPdfParam()).toEqual({ ...query, prodate1: today, prodate2: today });
});

test('row keys stay unique across pages and start anew on a refresh', async () => {
  const report = await openLines();
  const dataList = [{ ...line, id: '7' }, line, { ...line, id: '7' }];
  service.change(saleBillOps.lineList, { dataList }, 3);
  const keys = () => report.rows.map(({ key }) => key);
  await report.load(true);
  // The first row with id 7 keeps the plain id and the second gets _1. A row without an id counts
  // as an empty one.
  expect(keys()).toEqual(['7', '', '7_1']);
  await report.load();
  // A further page continues the count: 7 was used twice, so its next rows are 7_2 and 7_3, and
  // the second empty key becomes _1.
  expect(keys().slice(3)).toEqual(['7_2', '_1', '7_3']);
  await report.load(true);
  expect(keys()).toEqual(['7', '', '7_1']);
});

test('figures are coloured by their sign, and masked amounts reveal neither value nor sign', async () => {
  const report = await openLines();
  // One line each above, below and at zero. Only the first turns red; zero shares green with the
  // negative one.
  const dataList = [line, { ...line, num: '-2', mat_money: '-200' }, { ...line, num: '0', mat_money: '0' }];
  service.change(saleBillOps.lineList, { dataList, sumrow: undefined }, 2);
  const { dangerColor: red, greenColor: green, primaryInfoColor: plain } = report.getTheme().colors;
  // Positions 4 and 6 are num and mat_money in the row list of the store, so a field inserted
  // before them shifts both.
  const figures = () =>
    report.rows.map(({ contentItems = [] }) =>
      [contentItems[4], contentItems[6]].map((item) => [item?.titleValue, item?.titleValueStlye]),
    );
  await report.load(true);
  expect(figures()).toEqual([
    [
      ['5', { color: red }],
      ['¥500', { color: red }],
    ],
    [
      ['-2', { color: green }],
      ['-¥200', { color: green }],
    ],
    [
      ['0', { color: green }],
      ['¥0', { color: green }],
    ],
  ]);
  // An answer without a row of sums shows zeros.
  expect(report.bottomItems.map(({ titleValue }) => titleValue)).toEqual(['0', '¥0', '¥0']);

  // The setting takes effect on the same store after a reload. Masked amounts also lose their
  // colour, because red or green would still tell the sign; the quantity keeps both.
  container.resolve(BizParamsStore).updateSensitiveField('salesshowmoney', '0');
  await report.load(true);
  expect(figures()[1]).toEqual([
    ['-2', { color: green }],
    ['***', { color: plain }],
  ]);
  expect(report.bottomItems.map(({ titleValue }) => titleValue)).toEqual(['0', '***', '***']);
  const details = report.linkOf(report.rows[0]!)?.payLoad as { items: { title: string; desc: string }[] };
  expect(details.items.filter(({ desc }) => desc === '***').map(({ title }) => title)).toEqual([
    'Difference',
    'Amount',
    'Price',
  ]);
});
