/*
 * Checks that owed and delivered quantities agree wherever they are shown: in the analyses, the
 * lists of owed goods, the customer's figures and the home page. Each test opens its own counter
 * with `sales_deliver_separate_mode` set to 1, saves sales of scarves through it, and then sends
 * the same requests as a client would. One test also asks as a second shop, to compare what the
 * lists and the reports let it see.
 */
import { customerOps } from '@client/contract/customers';
import { deliveryAnalysisOps } from '@client/contract/deliveryAnalysis';
import { homeOps } from '@client/contract/home';
import { OwedGrouping, type OwedLine, owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { purchaseOrderOps } from '@client/contract/purchaseOrders';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import dayjs from 'dayjs';
import { saleKind } from '../../book/kinds/sale';
import { linesToReceive } from '../../book/openLines';
import { stockOf } from '../../book/stock';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { postRights } from '../../seed/organisation';
import { salesCounters, scarves } from './testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());
const { owedByStyle, owedByCustomer, owedByProvider, owedBySku } = deliveryAnalysisOps;
const { deliveredByStyle, deliveredByCustomer, deliveredBySku, deliveredByDay } = deliveryAnalysisOps;

test('10 sold, 4 delivered and 1 terminated are 5 owed in every grouping, and 4 in the deliveries', async () => {
  const { send, set, dwid: dwId, sell } = await openCounter({ sales_deliver_separate_mode: '1' });
  await sell({ details: [scarves(10, 20)] });
  // Delivering and terminating both name the goods by the id of a line, which is read here from
  // the owed bill because `sell` isn't asked for it.
  const [bill] = (await send(owedGoodsOps.bills, { jsonParam: { dwId } })).data!.rows;
  const detId = bill!.spuDetails[0]!.skus[0]!.id;
  await send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId, details: [{ detId, num: 4 }] }] });
  await send(owedGoodsOps.terminateSale, {
    mainId: bill!.id,
    jsonparam: { partlyTerminalDetails: [{ detId, cancelNum: 1 }] },
  });

  const providerId = set.table(styles).get('10001').dwid;
  // Sold 10, minus 4 delivered, minus 1 terminated, leaves 5. The terminated piece shows only in
  // `restNum`: `totalNum` stays at 10.
  const figures = { totalNum: '10', deliverNum: '4', restNum: '5' };
  const period = { prodate1: today, prodate2: today };
  // The sale has a single style, customer, provider and sku, so each grouping must give exactly
  // one row, and its figures must equal the sum.
  for (const operation of [owedByStyle, owedByCustomer, owedByProvider, owedBySku]) {
    const asked = { dwId, shopid: '1', ...period, hasRestSumOnly: '1', tabHidden: true };
    const { rows, sum } = (await send(operation, { jsonParam: asked })).data!;
    expect(rows).toMatchObject([{ ...figures, styleId: '10001', providerId, dwId }]);
    expect(sum).toEqual(figures);
  }
  const { data } = await send(owedGoodsOps.saleGroups, {
    jsonParam: { disType: OwedGrouping.customer, dwId, showDwxxBalance: 1 },
  });
  // The balance is the whole sale, 10 pieces at 20, that nobody has paid. Neither the delivery nor
  // the terminated piece has changed it.
  expect(data!.rows).toMatchObject([{ ...figures, dwBalance: '-200', owingDays: '0' }]);

  // Only the 4 delivered pieces count here: 4 at 20 are 80, whatever the deliveries are grouped
  // by.
  for (const operation of [deliveredByStyle, deliveredByCustomer, deliveredBySku, deliveredByDay]) {
    const jsonParam = { dwId, ...period, proDateGte: today, proDateLte: today };
    expect((await send(operation, { jsonParam })).data).toMatchObject({
      rows: [{ proDate: today, deliverNum: '4', deliverMoney: '80' }],
      sum: { deliverNum: '4', deliverMoney: '80' },
    });
  }
});

test('a shop sees what another one owes a customer, but not in its reports, and only with the data rights for it', async () => {
  const { send, set, book, dwid: dwId, sell, as } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk: billId } = await sell({ details: [scarves(2)] });
  const ofBill = { jsonParam: { billId } };
  const [{ detId }] = (await send(owedGoodsOps.saleLines, ofBill)).data!.rows as [OwedLine];
  // Puts the 2 pieces on the list of goods waiting for delivery, so that `waitDeliverOps.saleList`
  // has a row to show or withhold further down.
  await send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum: 2 }] });

  const ask = as(SECOND_SHOP_LOGIN);
  // The order of these four requests is that of the counts below: three lists of owed goods, then
  // the report.
  const figures = async (from: typeof send) => [
    await from(owedGoodsOps.saleGroups, { jsonParam: { dwId, disType: OwedGrouping.style } }),
    await from(owedGoodsOps.saleGroups, { jsonParam: { dwId, disType: OwedGrouping.customer } }),
    await from(owedGoodsOps.saleLines, { jsonParam: { dwId } }),
    await from(owedByStyle, { jsonParam: { dwId } }),
  ];
  const counts = async (from: typeof send) => (await figures(from)).map(({ data }) => data!.rows.length);
  // The second shop finds the first shop's sale in the three lists, but its report has no row for
  // it.
  expect([await counts(send), await counts(ask)]).toEqual([
    [1, 1, 1, 1],
    [1, 1, 1, 0],
  ]);

  // With a sale of its own the second shop has something in both places: the lists must now add up
  // to 2 + 1 = 3, and its report must show just the 1.
  const { pk: ownBill } = await ask(saleBillOps.save, {
    jsonparam: { action: 'add', dwid: dwId, details: [scarves(1)] },
  });
  const orderTwo = (from: typeof send) =>
    from(purchaseOrderOps.save, {
      jsonparam: { action: 'add', dwid: set.table(styles).get('10001').dwid, details: [scarves(2)] },
    });
  // Both shops order the same goods, so a figure that mixed up the shops would count 4 ordered
  // pieces where only the 2 of the second shop belong.
  const orders = [await orderTwo(send), await orderTwo(ask)];
  const isOrdered = { styleId: '10001', shopId: '2' };
  // Taken from the book instead of written as numbers, so the test doesn't depend on the stock and
  // open orders that the shop starts with.
  const pieces = {
    invNum: sumRows(stockOf(book, isOrdered), 'num'),
    puredNum: sumRows(linesToReceive(book), 'open', isOrdered),
  };
  const owed = await ask(owedGoodsOps.saleGroups, { jsonParam: { dwId, disType: OwedGrouping.style } });
  expect(owed.data!.rows).toMatchObject([{ restNum: '3', ...pieces }]);
  expect(
    (await ask(customerOps.owedGoods, { jsonParam: { dwId, startDate: today, endDate: today } })).data,
  ).toEqual({ restNum: '3' });
  const report = await ask(owedByStyle, { jsonParam: { dwId } });
  expect(report.data!.rows).toMatchObject([{ restNum: '1', ...pieces }]);
  // Takes back both orders and the second shop's own sale. What remains of this test is the first
  // shop's sale, the one that the data rights are about.
  for (const { pk } of orders) await send(purchaseOrderOps.disable, { pk });
  await ask(saleBillOps.disable, { pk: ownBill });

  // A function, because the same two lists are asked for before and after the rights are limited.
  const lists = () =>
    Promise.all([ask(waitDeliverOps.saleList, { jsonParam: { dwId } }), ask(owedGoodsOps.saleLines, ofBill)]);
  // Until its data rights are limited, the shop may end or deliver what another one has sold.
  for (const { data } of await lists()) expect(data!.rows).toHaveLength(1);
  const dataRights = { [saleKind.type]: { 1: false } };
  set.table(postRights).add({ id: '2', trees: {}, columns: {}, params: {}, dataRights });
  // The lists must come back empty and not be refused: the rights filter the rows but don't forbid
  // the request.
  for (const { data } of await lists()) expect(data!.rows).toEqual([]);
  set.table(postRights).remove('2');
});

test('goods have been owed since the earliest date of a sale, in whatever order the sales were saved', async () => {
  const { send, dwid: dwId, sell } = await openCounter({ sales_deliver_separate_mode: '1' });
  await sell({ details: [scarves(1)] });
  // Saved last but dated five days earlier. Taking the date of the first saved sale would give 0
  // days, and the expected 5 needs the earliest date.
  await sell({ details: [scarves(1)], prodate: dayText(dayjs().subtract(5, 'day').toDate()) });
  const jsonParam = { dwId, disType: OwedGrouping.customer };
  const analysed = await send(owedByCustomer, { jsonParam });
  const grouped = await send(owedGoodsOps.saleGroups, { jsonParam });
  for (const { data } of [analysed, grouped]) expect(data!.rows).toMatchObject([{ owingDays: '5' }]);
});

test('the owed total and the open orders are what the home page has to deliver', async () => {
  const { send, sell } = await openCounter({ sales_deliver_separate_mode: '1' });
  await sell({ details: [scarves(3)] });
  const ofHome = async () => {
    const jsonParam = { prodate1: today, prodate2: today, shopIds: [] };
    return Number((await send(homeOps.figures, { jsonParam })).data!.unDeliverNum);
  };
  const ofAnalysis = async () => Number((await send(owedByStyle, { jsonParam: {} })).data!.sum!.restNum);
  // The home page also counts the open orders, which the analysis leaves out. The difference is
  // kept instead of a fixed number, so orders that exist from the start don't matter.
  const onOrder = (await ofHome()) - (await ofAnalysis());
  await sell({ details: [scarves(2)] });
  // The second sale must raise both figures by the same 2 pieces. If only one of them counted it,
  // the difference would move.
  expect((await ofHome()) - (await ofAnalysis())).toBe(onOrder);
  expect((await send(owedByStyle, { jsonParam: { stylename: 'no such style' } })).data!.rows).toEqual([]);
});
