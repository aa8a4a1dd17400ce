/*
 * Checks that the home page, the reports, the stock pages and the export tell the same story about
 * the same bills. The tests post sales, a transfer receipt or a count correction where they need
 * them, then compare pages with each other or with figures worked out by hand. Where the sample
 * data already holds bills, they look at the change caused by a posting or add up all movements of
 * a style, so the totals of the sample data need not be known.
 */
import { goodsOps } from '@client/contract/goods';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { homeOps } from '@client/contract/home';
import { saleBillOps } from '@client/contract/saleBills';
import { saleSumOps } from '@client/contract/saleSums';
import { countHandlingKind } from '../../book/kinds/countHandling';
import { openingStockKind } from '../../book/kinds/openingStock';
import { saleKind } from '../../book/kinds/sale';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { sampleReturnKind } from '../../book/kinds/sampleReturn';
import { transferInKind } from '../../book/kinds/transferIn';
import { transferOutKind } from '../../book/kinds/transferOut';
import { linesToDeliver } from '../../book/openLines';
import { followingLine } from '../../book/progress';
import type { Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { withoutHidden } from '../../core/withoutHidden';
import { exportTable } from '../../exports/exportTable';
import { charge, salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());
const inPeriod = { prodate1: today, prodate2: today };
const owner = { operatorId: '101' };

test('the home, the reports and the style agree after a sale with freight and a partial return', async () => {
  const { send, sell, dwid } = await openCounter();
  // Reads the same facts from three places: the home page, the summary of the style and its row in
  // the purchase and sales report. The order of the array is the order of the expected changes
  // below.
  const figures = async () => {
    const home = (await send(homeOps.figures, { jsonParam: { ...inPeriod, shopIds: [] } })).data!;
    const { saleNum, saleSum } = (await send(goodsStatisticOps.summary, { styleid: '10001', shopid: 0 }))
      .sumrow!;
    const query = { ...inPeriod, pagesize: 0 };
    const style = (await send(goodsOps.purchaseSaleStock, query)).dataList!.find(({ id }) => id === '10001')!;
    const all = [
      home.salesNum,
      home.salesMoney,
      home.stockNum,
      saleNum,
      saleSum,
      style.salesnum,
      style.invnum,
    ];
    return all.map(String);
  };
  // The figures have to be read before the first sale, because only the differences are compared.
  const before = await figures();
  await sell({ details: [scarves(5, 100), charge('901', 1, 10)] });
  await sell({ details: [scarves(-2, 100)] });
  const changes = (await figures()).map((figure, index) => minus(figure, before[index]!));
  // Net pieces are 5 - 2 = 3 and the stock falls by as many. The home page counts the freight as
  // money, 500 + 10 - 200 = 310, but not as a piece. The summary of the style leaves it out and
  // shows 300.
  expect(changes).toEqual(['3', '310', '-3', '3', '300', '3', '-3']);

  // Sold figures are those before returns, so saleSum is 500 + 10 of freight. The rates are 2 / 5
  // = 40% by quantity and 200 / 510 = 39.2% by amount.
  const returned = {
    saleNum: '5',
    saleSum: '510',
    backNum: '2',
    backSum: '200',
    backRate: '40%',
    backRate2: '39.2%',
  };
  const byCustomer = await send(saleSumOps.returnsByCustomer, { ...inPeriod, dwid });
  expect(byCustomer).toMatchObject({ dataList: [{ id: dwid, ...returned }], sumrow: returned, count: 1 });
  // Charges belong to no style.
  const byStyle = await send(saleSumOps.returnsByStyle, { ...inPeriod, dwid });
  // Without the freight the rate by amount becomes 200 / 500 = 40%.
  expect(byStyle.dataList).toMatchObject([{ id: '10001', saleSum: '500', backRate2: '40%' }]);
  // Order 0 is ascending, so the return with its negative quantity comes first. The freight is no
  // line of this list.
  const lines = await send(saleBillOps.lineList, { dwid, sortField: 'num', sortfieldOrder: 0 });
  expect(lines.dataList?.map(({ num, mat_money }) => [num, mat_money])).toEqual([
    ['-2', '-200'],
    ['5', '500'],
  ]);
});

test('the home and the stock pages of the styles show the same stock, transfers and orders as the report', async () => {
  const { send } = await openCounter();
  const home = (await send(homeOps.figures, { jsonParam: { ...inPeriod, shopIds: [] } })).data!;
  const { dataList = [], sumrow } = await send(goodsOps.purchaseSaleStock, { pagesize: 0 });
  expect(sumrow).toMatchObject({
    invnum: home.stockNum,
    onroadnum: home.onRoadNum,
    purednum: home.unPuredNum,
  });
  // Styles with nothing in transit and nothing on order are left out, as they would say little
  // about these two figures.
  const expected = dataList.filter(({ onroadnum, purednum }) => Number(onroadnum) || Number(purednum));
  // The loop below would pass without checking anything if the list were empty.
  expect(expected.length).toBeGreaterThan(2);
  for (const { id: styleid, invnum, onroadnum, purednum } of expected) {
    const page = await send(goodsStatisticOps.stock, { styleid });
    expect(page.sumrow).toMatchObject({ invnum, onroadnum, purednum });
  }
});

test('opening stock, purchases, sales, transfers, differences and samples add up to the stock of every style', async () => {
  const { send, book } = await openCounter();
  const sent = book.validBills(transferOutKind)[0]!;
  const [first] = sent.lines;
  // The receipt is posted in the shop to which the transfer was sent, and sourceId ties it to that
  // transfer.
  const head = { shopId: String(sent.extra['invidref']), sourceId: sent.id };
  const inTransit = async () =>
    (await send(goodsOps.purchaseSaleStock, { pagesize: 0, sortField: 'onroadnum' })).sumrow!.onroadnum!;
  const before = await inTransit();
  // One piece is missing, but the transfer is closed.
  book.post(
    transferInKind,
    { ...head, lines: sent.lines.slice(1).map((line) => followingLine(sent, line, line.num)) },
    owner,
  );
  // The receipt lacks the first line, yet the whole quantity of the transfer leaves the transit
  // figure, not just what arrived.
  expect(minus(before, await inTransit())).toBe(sent.totalNum);
  // The copied line drops its id, since it goes into a new bill as a line of its own.
  const { id: _, ...line } = first!;
  book.post(countHandlingKind, { shopId: '1', lines: [{ ...line, num: '-1' }] }, owner);

  const { dataList = [] } = await send(goodsOps.purchaseSaleStock, { pagesize: 0 });
  const opening = book.movements.filter(({ type }) => type === openingStockKind.type);
  const samples = book.movements.filter(({ type }) =>
    [sampleLendingKind.type, sampleReturnKind.type].includes(type),
  );
  // A sale counts in salesnum at once, but pieces still to be delivered have not left the stock.
  // They are added back below: 5 sold with 2 undelivered lower the stock by 3.
  const owed = linesToDeliver(book).filter(({ type }) => type === saleKind.type);
  // Adds up what raises the stock and subtracts sales and outgoing transfers. Samples are added as
  // they stand, because their movements carry their own sign.
  const sums = dataList.map(({ id: styleId, ...row }) =>
    sumOf([
      sumRows(samples, 'num', { styleId }),
      ...[sumRows(opening, 'num', { styleId }), row.purnum, row.callinnum, row.breakevennum],
      ...[minus('0', row.salesnum), minus('0', row.calloutnum), sumRows(owed, 'open', { styleId })],
    ]),
  );
  expect(sums).toEqual(dataList.map(({ invnum }) => invnum));
  // Makes sure that the correction of -1 posted above took part in the sums, and for one style
  // only.
  expect(dataList.filter(({ breakevennum }) => breakevennum === '-1')).toHaveLength(1);
});

test('the lines are exported with a column per size, without amounts that the user may not see', async () => {
  const { send, sell, set, dwid } = await openCounter();
  const [line, larger] = [scarves(5, 100), scarves(3, 100, { mat_propdres_sizeid: '2' })];
  await sell({ details: [line, larger, scarves(-2, 100)] });
  // Takes the place of the request whose rows are exported. The hidden fields are removed from the
  // rows and the sum alike, as for a user without the right to see them.
  const run = (hidden: string[]) => async () => {
    const { dataList = [], sumrow = {} } = await send(saleBillOps.lineList, { dwid, search_sum: 1 });
    return {
      dataList: dataList.map((row) => withoutHidden(row, hidden)),
      sumrow: withoutHidden(sumrow, hidden),
    };
  };
  // Cuts the heading, the rows and the sum to the last six cells, which hold the two sizes and the
  // figures.
  const lastCells = async (hidden: string[]) => {
    const table = await exportTable({ target: '1662' }, { set, run: run(hidden) } as unknown as Call);
    return [table.columns.map(({ name }) => name), ...table.rows, table.sumRow!].map((cells) =>
      cells.slice(-6),
    );
  };
  const heads = ['One size', 'XS', 'Qty', 'Price', 'Difference', 'Amount'];
  // The three lines become one row: 5 - 2 = 3 pieces in one size and 3 in the other, 6 at a price
  // of 100. The sum has no price.
  expect(await lastCells([])).toEqual([
    heads,
    ['3', '3', '6', '100', '0', '600'],
    ['3', '3', '6', '', '0', '600'],
  ]);
  const amounts = ['price', 'realprice', 'diffsum', 'mat_money'];
  // Hidden amounts leave empty cells under their headings, so the columns stay in place and the
  // quantities remain.
  expect(await lastCells(amounts)).toEqual([heads, ['3', '3', '6', '', '', ''], ['3', '3', '6', '', '', '']]);
});
