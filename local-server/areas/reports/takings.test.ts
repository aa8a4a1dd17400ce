/*
 * Tests the sales reports through the operations of the service: daily takings, code payments,
 * income by bill, repeat sales and the buying analysis. Each test opens a counter, enters sales
 * with its sell helper and then asks the reports about today. Other sales of the same day must not
 * disturb the results, so queries are narrowed to the counter's customer, or growth is measured
 * from an earlier reading.
 */
import { billPaymentOps } from '@client/contract/billPayments';
import { type DayTakings, saleSumOps } from '@client/contract/saleSums';
import { statisticsOps } from '@client/contract/statistics';
import { minus } from '../../core/numbers';
import { dayText } from '../../core/times';
import { samplePayCodes } from '../sales/codePayments';
import { salesCounters, scarves } from '../sales/testSales';

const openCounter = salesCounters();
const today = dayText(Date.now());
const inPeriod = { prodate1: today, prodate2: today };

test('a sale that is paid in cash and by code is in the takings of its day, until the code payment is refunded', async () => {
  const { send, sell, dwid } = await openCounter();
  // The rows have no field mobile_pay, so sorting by it also tests the translation to mobilepay.
  // Exactly one row is expected, for today, whose cash equals that of the sum row.
  const takings = async () => {
    const jsonparam = { ...inPeriod, shopid: '1', groupByType: '1' } as const;
    const { dataList, sumrow } = await send(saleSumOps.takings, { jsonparam, sortField: 'mobile_pay' });
    expect(dataList).toMatchObject([{ prodate: today, cash: sumrow!.cash }]);
    return sumrow!;
  };
  // Takings cover the whole shop and may already contain other sales, so only the difference from
  // this reading is compared.
  const before = await takings();
  const growth = async () => {
    const after = await takings();
    const fields = ['cash', 'mobilepay', 'totalmoney', 'num', 'purinsum'] as const;
    return fields.map((field: keyof DayTakings) => minus(after[field]!, before[field]!));
  };
  // Four scarves at 100 make 400, of which 300 is paid in cash and 100 is left for the code
  // payment.
  const { pk = '' } = await sell({ details: [scarves(4, 100)], finpay_cash: 300, aggregate_pay: 100 });
  // The values stand for cash, mobilepay, totalmoney, num and purinsum. The 100 is not received
  // before the charge, yet the sale already counts with its full 400.
  expect(await growth()).toEqual(['300', '0', '400', '4', '0']);
  await send(billPaymentOps.charge, {
    ...{ pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce },
  });
  expect(await growth()).toEqual(['300', '100', '400', '4', '0']);

  const payments = async () =>
    (await send(statisticsOps.aggregatePayments, { jsonParam: { ...inPeriod, dwid } })).data!.rows;
  const [payment] = await payments();
  expect(payment).toMatchObject({ bizOrderId: pk, refundFlag: '0', amount: '100' });
  // A refund keeps the payment's row and its amount of 100 and changes only the flag.
  await send(billPaymentOps.refund, { pk });
  expect(await payments()).toMatchObject([{ refundFlag: '1' }]);
  expect((await send(statisticsOps.aggregatePayment, { jsonParam: payment! })).data).toMatchObject({
    ...{ refundFlag: '1', amount: '100' },
  });
  // The 100 leaves mobilepay again, while the sale stands at 400.
  expect(await growth()).toEqual(['300', '0', '400', '4', '0']);

  const income = await send(statisticsOps.incomeByOrder, { jsonParam: { ...inPeriod, dwid } });
  // With the code payment refunded, 400 sold less 300 received leaves a debt of 100.
  expect(income.data).toMatchObject({ rows: [{ id: pk, total: '400', received: '300', debt: '100' }] });
});

test('a payment for an earlier bill is received on that bill, and has no row of its own', async () => {
  const { send, sell, dwid } = await openCounter();
  const { pk } = await sell({ details: [scarves(1, 100)] });
  // This bill has no goods. Its 100 in cash is booked against the earlier bill, whose debt falls
  // from 100 to 0, and the report still has a single row.
  await sell({ cash: 100, finpay_verifysum: -100, finpayVerifybillids: pk });
  const income = await send(statisticsOps.incomeByOrder, { jsonParam: { ...inPeriod, dwid } });
  expect(income.data?.rows).toMatchObject([{ id: pk, total: '100', received: '100', debt: '0' }]);
});

test('repeat sales are those of customers who had bought before', async () => {
  const { send, sell, dwid } = await openCounter();
  const query = { ...inPeriod, dwid };
  await sell({ details: [scarves(4, 100)] });
  // A first purchase is no repeat, so the list is empty until the next sale.
  expect((await send(saleSumOps.repeatByCustomer, query)).dataList).toEqual([]);
  await sell({ details: [scarves(1, 90)] });
  const again = { num: '1', mat_money: '90' };
  // Only the second sale counts, with 1 piece for 90; the 4 pieces bought first stay out.
  expect((await send(saleSumOps.repeatByCustomer, query)).dataList).toMatchObject([
    { id: dwid, billcount: '1', ...again },
  ]);
  expect((await send(saleSumOps.repeatByStyle, query)).dataList).toMatchObject([
    { styleid: '10001', customers: '1', ...again },
  ]);
});

test('the buying analysis has what a customer bought of a style, and how many customers did', async () => {
  const { send, sell, dwid } = await openCounter();
  // Four pieces taken and one returned on the same bill: 4 - 1 = 3 pieces, and 400 - 100 = 300 in
  // money.
  await sell({ details: [scarves(4, 100), scarves(-1, 100)] });
  const bought = { salenum: '4', backnum: '1', num: '3', mat_money: '300' };
  expect((await send(saleSumOps.marketByCustomer, { ...inPeriod, dwid })).dataList).toMatchObject([
    { dwid, styleid: '10001', ...bought },
  ]);
  expect((await send(saleSumOps.marketByStyle, { ...inPeriod, dwid })).dataList).toMatchObject([
    { id: '10001', customers: '1', ...bought },
  ]);
  // The sales still match here, but the style was launched before marketdate1 and so drops out.
  const launchedLater = { ...inPeriod, dwid, marketdate1: '2099-01-01' };
  expect((await send(saleSumOps.marketByStyle, launchedLater)).dataList).toEqual([]);
});
