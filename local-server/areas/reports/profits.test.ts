/*
 * Checks the profit report, and the value of the stock that goes with it, against sales small
 * enough to work out by hand. Each test starts with `openProfits`, which empties the book, buys
 * stock at a known price and sells part of it under a new clerk. `profits` then asks for today's
 * sales of that clerk, unless a test overrides the filter. Later purchases, sales and returns in a
 * test build on this start, so their order matters.
 */
import type { BillLineBody } from '@client/contract/bills';
import { goodsOps } from '@client/contract/goods';
import { homeOps } from '@client/contract/home';
import { ProfitGroup, profitOps } from '@client/contract/profits';
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { saleBillOps } from '@client/contract/saleBills';
import { stockOps } from '@client/contract/stock';
import { emptyBookOf } from '../../book/bookOf';
import { sumRows } from '../../core/sums';
import { dayText } from '../../core/times';
import { styles } from '../../seed/goods';
import { postRights, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { charge, salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());

/**
 * Spread over a line of scarves, this turns it into one of style 10003. Without it the line is of
 * style 10001.
 */
const coats = { mat_propdres_styleid: '10003' };

/** A new clerk sells 3 scarves at 100 and 2 coats at 50, which cost 60 each. */
async function openProfits() {
  const { send, sell, set, dwid } = await openCounter();
  // This must come before the purchases: older stock at other prices would change the average cost
  // that the tests rely on.
  emptyBookOf(set);
  const buy = (details: BillLineBody[]) =>
    send(purchaseBillOps.save, { jsonparam: { action: 'add', dwid: '9001', details } });
  // After the sale below, 7 scarves and 8 coats are left, worth 420 and 480.
  await buy([scarves(10, 60), scarves(10, 60, coats)]);
  // The clerk is copied without the id, so that `add` returns a new one. Filtering by it leaves
  // out the sales of other clerks.
  const { id: _, ...fields } = set.table(staff).get('103');
  const { id: deliver } = set.table(staff).add(fields);
  // The total is 300 + 100 + 10 = 410 and the cost 5 × 60 = 300. Only the scarves have a price
  // type of their own.
  const { pk: saleId } = await sell({
    deliver,
    details: [scarves(3, 100, { stdpricetype: '3' }), scarves(2, 50, coats), charge('901', 1, 10)],
  });
  const period = { prodate1: today, prodate2: today };
  // `more` comes last, so a test can replace the defaults. `deliver: undefined` takes away the
  // filter by clerk.
  const profits = (groupType: ProfitGroup, more: object = {}) =>
    send(profitOps.groups, { jsonparam: { groupType, deliver, ...period, ...more } });
  // A return is a sale with a negative number, under the same clerk.
  const takeBack = (num: number, price: number) => sell({ deliver, details: [scarves(-num, price)] });
  return { send, sell, set, dwid, saleId, buy, profits, takeBack };
}

// With the charge of 10 the profit is 110: 36.7% of the cost of 300 and 26.8% of the total of 410.
// Without it, 100 is 33.3% of 300 and 25% of 400. The number stays 5, as a charge is not counted
// as goods.
test('charges are profit by customer, clerk and day, but not by goods', async () => {
  const { profits } = await openProfits();
  const withCharges: ProfitGroup[] = [ProfitGroup.customer, ProfitGroup.staff, ProfitGroup.day];
  for (const group of Object.values(ProfitGroup)) {
    expect((await profits(group)).sumrow).toEqual({
      ...{ num: '5', costsum: '300' },
      ...(withCharges.includes(group)
        ? { total: '410', profitval: '110', costProfitRatio: '36.7', saleProfitRatio: '26.8' }
        : { total: '400', profitval: '100', costProfitRatio: '33.3', saleProfitRatio: '25' }),
    });
  }
});

test('a new purchase price and a note on a bill change neither profits nor the value of the stock', async () => {
  const { send, sell, set, saleId, buy, profits } = await openProfits();
  // The costs cover both styles that the clerk sold, while the stock is that of the scarves alone.
  const figures = async () => {
    const { sumrow } = await profits(ProfitGroup.style);
    const { sumrow: stock } = await send(stockOps.value, { jsonparam: { styleid: '10001' } });
    return { costs: sumrow!['costsum'], stock: stock!['invnum'], value: stock!['total'] };
  };
  // If costs were read from the style, the 5 pieces sold would now cost 400 instead of 300.
  for (const id of ['10001', '10003']) set.table(styles).change(id, { purprice: '80' });
  // Saving the loaded bill with just a new remark must keep the costs it was sold at.
  const edited = await send(saleBillOps.load, { jsonparam: { pk: saleId } });
  await sell({ ...edited, action: 'edit', remark: 'Deliver to the back door' });
  expect(await figures()).toEqual({ costs: '300', stock: '7', value: '420' });

  // The stock of 7 at 60 and 3 more at 80 are worth 66 each.
  await buy([scarves(3, 80)]);
  expect(await figures()).toEqual({ costs: '300', stock: '10', value: '660' });
  // This sale has no `deliver`, so the costs of the new clerk stay at 300. It takes out all 10
  // pieces, and no value may remain without stock.
  await sell({ details: [scarves(10, 100)] });
  expect(await figures()).toEqual({ costs: '300', stock: '0', value: '0' });
});

test('goods that were never bought cost the purchase price of their colour and size', async () => {
  const { send, sell, profits } = await openProfits();
  // The style's own price is '0', so a cost can only come from the prices by size: 30 for size 1
  // and 45 for size 2. Two pieces of size 2 cost 90.
  const style = { code: `P${Date.now()}`, name: 'Parka', purprice: '0', colorids: '1', sizeids: '1,2' };
  const skuPriceDTOList = ['30', '45'].map((purPrice, index) => ({
    ...{ colorId: '1', sizeId: String(index + 1), purPrice },
  }));
  const { pk: parka } = await send(goodsOps.save, {
    jsonparam: { ...style, multiSpecification: '1', skuPriceDTOList },
  });
  await sell({ details: [scarves(2, 100, { mat_propdres_styleid: parka, mat_propdres_sizeid: '2' })] });
  // The parka was not sold under the new clerk, so the filter by clerk has to go.
  const { dataList = [] } = await profits(ProfitGroup.style, { deliver: undefined });
  expect(dataList.find(({ groupId }) => groupId === parka)).toMatchObject({ costsum: '90' });
});

test('costs that are no whole cents add up to the same totals everywhere', async () => {
  const { send, sell, buy, profits } = await openProfits();
  // Two sizes show where rounding happens. Each costs 10.03, together 20.06, whereas rounding
  // their sum of 20.0667 would give 20.07.
  const sizes = ['2', '3'].map((size) => ({ mat_propdres_sizeid: size }));
  // The average is 10.0333.
  for (const price of [10, 10, 10.1]) await buy(sizes.map((size) => scarves(1, price, size)));
  await sell({ details: sizes.map((size) => scarves(1, 100, size)) });

  const costsBy = async (group: ProfitGroup) => {
    // The rows are added up here instead of reading `sumrow`, so a grouping that rounds its rows
    // differently would show.
    const { dataList = [] } = await profits(group, { deliver: undefined });
    return sumRows(dataList, 'costsum');
  };
  expect(await Promise.all(Object.values(ProfitGroup).map(costsBy))).toEqual(
    Object.values(ProfitGroup).map(() => '320.06'),
  );
  // Goods for 1260.20 were bought and 320.06 left with the sales, so 940.14 must remain in all
  // three places.
  const { sumrow: byStyle } = await send(stockOps.value, { jsonparam: {} });
  const { sumrow: bySku } = await send(stockOps.valueBySku, { jsonparam: {} });
  const { data: home } = await send(homeOps.figures, {
    jsonParam: { prodate1: today, prodate2: today, shopIds: [] },
  });
  expect([byStyle!.total, bySku!.total, home!.stockMoney]).toEqual(['940.14', '940.14', '940.14']);
});

// The scarves earn 3 × 40 = 120, and the coats lose 2 × 10 = 20.
test('styles are split into those that earn money and those that lose some', async () => {
  const { profits } = await openProfits();
  const split = async (lossFlag: string) =>
    (await profits(ProfitGroup.style, { lossFlag })).dataList!.map(({ groupId, profitval }) => [
      groupId,
      profitval,
    ]);
  expect(await split('0')).toEqual([['10001', '120']]);
  expect(await split('1')).toEqual([['10003', '-20']]);
});

// After 5 scarves come back, -2 remain with a total of -200, a cost of -120 and a profit of -80.
// Plain division of two negatives would give 66.7 and 40, so the sign has to follow the profit.
test('the ratios of a loss are negative, also where more was returned than sold', async () => {
  const { profits, takeBack } = await openProfits();
  await takeBack(5, 100);
  const { dataList = [] } = await profits(ProfitGroup.style, { lossFlag: '1' });
  expect(
    dataList.map(({ profitval, costProfitRatio, saleProfitRatio }) => [
      profitval,
      costProfitRatio,
      saleProfitRatio,
    ]),
  ).toEqual([
    ['-20', '-16.7', '-20'],
    ['-80', '-66.7', '-40'],
  ]);
});

test('a line counts under its price type, or else under that of its customer', async () => {
  const { profits, set, dwid } = await openProfits();
  // The coats have no price type, so their 100 moves to the customer's. The scarves keep their
  // own, and the charge is in neither group.
  set.table(partners).change(dwid, { pricetype: '1' });
  const { dataList = [] } = await profits(ProfitGroup.priceType);
  expect(dataList.map(({ groupname, total }) => [groupname, total])).toEqual([
    ['Key account', '300'],
    ['Retail', '100'],
  ]);
});

test('neither the order nor the filters reveal profits that the user may not see', async () => {
  const { profits, set } = await openProfits();
  set.table(postRights).add({
    ...{ id: '1', trees: {}, params: {}, dataRights: {} },
    columns: { purprice: '0' },
  });
  // With the right to see costs, `lossFlag` would leave only 10003. Here both styles stay, ordered
  // by number sold: 3 before 2.
  const { dataList = [], sumrow } = await profits(ProfitGroup.style, {
    lossFlag: '1',
    sortField: 'profitval',
  });
  expect(dataList.map(({ groupId }) => groupId)).toEqual(['10001', '10003']);
  for (const row of [...dataList, sumrow]) {
    for (const field of ['profitval', 'costProfitRatio', 'saleProfitRatio', 'costsum'])
      expect(row).not.toHaveProperty(field);
  }
});
