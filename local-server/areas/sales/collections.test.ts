/*
 * Checks how money that arrives after a bill was saved is booked, shown and voided. Such a payment
 * becomes a collection with its own id, made either by editing one bill or by naming several in
 * finpayVerifybillids. Most cases sell scarves at 10 each, add payments through sell, then compare
 * the bill's balance with the customer's. In finpay_balance a debt is negative and a surplus
 * positive. The later tests cover orders, refunds and money collected by logistics companies,
 * which must be paid over by a receipt. Each test opens its own counter.
 */
import { billPaymentOps } from '@client/contract/billPayments';
import { CHANGED_MEANWHILE, RESUBMITTED } from '@client/contract/bills';
import { collectionOps } from '@client/contract/collections';
import { customerOps } from '@client/contract/customers';
import { logisticsOps } from '@client/contract/logistics';
import { saleBillOps } from '@client/contract/saleBills';
import { type SaleOrderRecord, saleOrderOps } from '@client/contract/saleOrders';
import { statementOps } from '@client/contract/statements';
import { agencyBalances } from '../../book/money';
import { logisticsCompanies } from '../../seed/logistics';
import { charge, salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

test('a later payment adds to what was paid the same way, and its disabling leaves the bill as before', async () => {
  const { send, book, dwid, sell, loadSale, figures } = await openCounter();
  // Ten scarves cost 100 and 40 is paid, which leaves 60 open. The edit below brings 55 in cash
  // and lets 5 off, so it closes the bill exactly.
  const { pk } = await sell({ details: [scarves(10)], finpay_cash: 40, remark: 'Dock 4' });
  book.mark(pk, { printCount: 1 });
  const bill = await loadSale(pk);
  const { pk: collectionId } = await sell({
    ...bill,
    action: 'edit',
    cash: 55,
    finpay_cash: 55,
    finpay_paysum: 55,
    payFavor: 5,
    payRemark: 'Thanks',
    payDate: '2026-01-02',
  });

  // The bill keeps its own cash of 40 although the edit sent finpay_cash 55. Only the sum grows,
  // to 40 + 55 = 95. The payment's remark and date go to the collection, so the bill's remark is
  // still 'Dock 4'.
  const settled = await loadSale(pk);
  expect(settled).toMatchObject({
    ...{ finpay_cash: '40', finpay_paysum: '95', finpay_balance: '0', remark: 'Dock 4', version: '1' },
  });
  expect((await figures()).balance).toBe('0');
  expect((await send(saleBillOps.list, { jsonparam: { dwid } })).dataList).toMatchObject([
    { id: pk, actualpay: '95', flag: '1' },
  ]);
  expect((await send(collectionOps.ofBill, { bizOrderId: pk })).dataList).toEqual([
    expect.objectContaining({ verifyBillId: collectionId, actualpay: '55', cash: '55', payFavor: '5' }),
  ]);
  expect(await send(collectionOps.load, { pk: collectionId })).toMatchObject({
    ...{ dwid, finpayPaysum: '55', payFavor: '5', finpayVerifysum: '-60', balance: '0' },
    ...{ prodate: '2026-01-02', payRemark: 'Thanks' },
  });

  // The 5 let off lowers what is receivable, 100 - 5 = 95, and does not count as received.
  const period = { shopid: '', prodate1: '2026-01-01', prodate2: '2099-12-31' };
  expect((await send(statementOps.billFlow, { dwid, ...period })).data?.summary).toMatchObject({
    ...{ receivable: '95', received: '95', closingBalance: '0' },
  });

  // The detail page sends the whole record back with a remark. That must not collect again.
  await sell({ ...settled, action: 'edit', remark: 'Call first' });
  expect(await loadSale(pk)).toMatchObject({ finpay_paysum: '95', finpay_balance: '0' });

  // A bill cannot be disabled while a later payment stands on it. Once that payment is voided, the
  // bill is back at 40 paid and 60 owed.
  await expect(send(saleBillOps.disable, { pk })).rejects.toThrow('Void it first');
  await send(collectionOps.disable, { pk: collectionId });
  expect(await loadSale(pk)).toMatchObject({ finpay_paysum: '40', finpay_balance: '-60' });
  expect((await send(collectionOps.ofBill, { bizOrderId: pk })).dataList).toEqual([]);
});

test('what a payment for several bills lets off is not credited when the goods come back', async () => {
  const { dwid, sell, loadSale, figures } = await openCounter();
  const ids = [];
  for (const num of [6, 4]) ids.push((await sell({ details: [scarves(num)] })).pk);
  const settled = { finpay_verifysum: '-100', finpay_verifybillids: ids.join() };
  // The bills of 60 and 40 are settled together with 95 in cash and 5 let off.
  await sell({ dwid, cash: 95, payFavor: 5, ...settled, finpayVerifybillids: ids.join() });
  const credits = [];
  for (const pk of ids) {
    const bill = await loadSale(pk);
    // Each line is added again with the opposite number and without its pk, so it counts as a new
    // line and brings the bill's total to 0.
    const returned = bill.details.map(({ pk: _, num, ...line }) => ({ ...line, num: -num }));
    await sell({ ...bill, action: 'edit', details: [...bill.details, ...returned], totalsum: 0 });
    credits.push((await loadSale(pk)).finpay_balance);
  }
  // With all goods back, the customer is credited the 95 that was paid, not 100. The 5 let off
  // falls on the second bill, hence 60 and 35.
  expect([credits, (await figures()).balance]).toEqual([['60', '35'], '95']);
});

test('what is let off of a refund that was too high stays let off, also when the return becomes a sale', async () => {
  const { sell, loadSale } = await openCounter();
  // The return is worth 100 but 105 is paid out, so the customer owes 5. Letting 1 off leaves -4,
  // the first figure expected below.
  const { pk } = await sell({ details: [scarves(-10)], finpay_cash: -105 });
  await sell({ ...(await loadSale(pk)), action: 'edit', cash: 0, payFavor: 1 });
  const open = [(await loadSale(pk)).finpay_balance];
  // The 105 paid out and the 1 let off stay as they are while the goods change. A return of 20 is
  // worth 200, and 200 - 105 + 1 = 96. A sale of 3 costs 30, and -30 - 105 + 1 = -134.
  for (const num of [-20, 3]) {
    const bill = await loadSale(pk);
    const details = bill.details.map((line) => ({ ...line, num, total: num * 10 }));
    await sell({ ...bill, action: 'edit', details, totalsum: num * 10 });
    open.push((await loadSale(pk)).finpay_balance);
  }
  expect(open).toEqual(['-4', '96', '-134']);
});

test('a payment for several bills settles debts and a surplus at once, and is booked once', async () => {
  const { send, dwid, sell, loadSale, figures } = await openCounter();
  const ids = [];
  for (const num of [6, 4, -3]) ids.push((await sell({ details: [scarves(num)] })).pk);
  // Two debts of 60 and 40 less a surplus of 30 make 70 to settle, but only 50 is paid.
  const body = {
    hashkey: 'a1',
    ...{ finpay_verifysum: '-70', finpay_verifybillids: ids.join(), finpayVerifybillids: ids.join() },
    ...{ finpayAlipay: 50, finpay_alipay: 50 },
  };
  const { pk } = await sell(body);
  // The same hashkey is refused a second time, and the refusal names the payment already saved, so
  // the client can still find it.
  await expect(sell(body)).rejects.toMatchObject({ msgId: RESUBMITTED, pk });

  expect((await figures()).balance).toBe('-20');
  expect(await loadSale(ids[0]!)).toMatchObject({ finpay_paysum: '50', finpay_balance: '0' });
  // Each bill is settled in full, -60 - 40 + 30 = -70. The 20 still missing stays open on the
  // payment itself, which is why its balance is '-20' while the first bill shows '0'.
  const amounts = (await send(collectionOps.settledBills, { bizOrderId: pk })).dataList;
  expect(amounts?.map(({ id, verifyMoney }) => [id, verifyMoney])).toEqual([
    [ids[0], '-60'],
    [ids[1], '-40'],
    [ids[2], '30'],
  ]);
  expect((await send(collectionOps.load, { pk })).balance).toBe('-20');
  expect((await send(collectionOps.ofBill, { bizOrderId: ids[0]! })).dataList).toHaveLength(1);
  // The account counts four movements, the three bills and the payment, although the page holds
  // one row. The list of sales further down still counts three, as the payment is not a sale.
  const account = await send(customerOps.accountMovements, { dwid, pagesize: 1 });
  expect(account).toMatchObject({
    count: 4,
    dataList: [{ id: pk, type: '41' }],
    sumrow: { finpayPaysum: '50' },
  });
  expect((await send(saleBillOps.list, { jsonparam: { dwid } })).count).toBe(3);
  // The 50 is counted on the first bill, so the search by way of payment finds that one alone.
  const paidByAlipay = await send(saleBillOps.list, { jsonparam: { dwid, paywayid: '3' } });
  expect(paidByAlipay.dataList?.map(({ id }) => id)).toEqual([ids[0]]);
});

test('a surplus settles a debt of the same amount without money', async () => {
  const { sell, loadSale } = await openCounter();
  const [debt, surplus] = [await sell({ details: [scarves(3)] }), await sell({ details: [scarves(-3)] })];
  const ids = `${debt.pk},${surplus.pk}`;
  // A debt of 30 and a surplus of 30 cancel out, so a sum of 0 is accepted here. Without bills to
  // settle, a payment of 0 is refused, as the last line checks.
  await sell({ finpay_verifysum: 0, finpay_verifybillids: ids, finpayVerifybillids: ids });
  const open = [(await loadSale(debt.pk)).finpay_balance, (await loadSale(surplus.pk)).finpay_balance];
  expect(open).toEqual(['0', '0']);
  await expect(sell({ cash: 0 })).rejects.toThrow('needs an amount');
});

// The second figure is the cash that closes a bill of 100: 100 if nothing was paid, or -50, paid
// back, if 150 was.
test.each([
  [{ finpay_cash: 0 }, 100],
  [{ finpay_cash: 150 }, -50],
])('of two people who settle a bill paid with %j, only the first does', async (paid, open) => {
  const { sell, loadSale } = await openCounter();
  const { pk, billno } = await sell({ details: [scarves(10)], ...paid });
  // The balance is taken out of the record and sent back as seenBalance. Both calls send the same
  // one, which is out of date for the second call because the first has brought the bill to 0.
  const { finpay_balance: seenBalance, ...bill } = await loadSale(pk);
  const settle = () => sell({ ...bill, action: 'edit', cash: open, finpay_cash: open, seenBalance });
  const first = await settle();
  await expect(settle()).rejects.toThrow(`Payment received ${first.billno} has been saved for ${billno}`);
  expect((await loadSale(pk)).finpay_balance).toBe('0');
});

test('of two people who collect the same bills from a customer, only the first does', async () => {
  const { sell } = await openCounter();
  const { pk, billno } = await sell({ details: [scarves(10)] });
  // No seenBalance is sent here. The sum of -100 states what the collector saw as owed, and it no
  // longer holds after the first payment.
  const collect = () => sell({ cash: 100, finpay_verifysum: -100, finpayVerifybillids: pk });
  const first = await collect();
  await expect(collect()).rejects.toThrow(`Payment received ${first.billno} has been saved for ${billno}`);
});

test('the later payments of a bill include the one for what an earlier one has left open', async () => {
  const { send, sell } = await openCounter();
  const { pk } = await sell({ details: [scarves(10)] });
  const collect = (finpayVerifybillids: string, due: number, cash: number) =>
    sell({ cash, finpay_verifysum: -due, finpayVerifybillids });
  // Of the 100 owed, 60 is paid, and the remaining 40 is open on this payment. The next one
  // therefore names the payment's id, not the sale's, and must still be found from the sale.
  const part = await collect(pk, 100, 60);
  const rest = await collect(part.pk, 40, 40);
  const { dataList = [] } = await send(collectionOps.ofBill, { bizOrderId: pk });
  expect(dataList.map(({ verifyBillId }) => verifyBillId)).toEqual([part.pk, rest.pk]);
});

test('a payment on a bill is refused after another one has been voided', async () => {
  const { send, sell, loadSale } = await openCounter();
  const { pk, billno } = await sell({ details: [scarves(10)] });
  const part = await sell({ ...(await loadSale(pk)), action: 'edit', cash: 40 });
  const { finpay_balance: seenBalance, ...bill } = await loadSale(pk);
  // The balance seen was 40 paid and 60 open. Voiding the 40 opens the full 100 again. A payment
  // of 60 would still fit, but it is refused because it rests on an outdated balance.
  await send(collectionOps.disable, { pk: part.pk });
  await expect(sell({ ...bill, action: 'edit', cash: 60, seenBalance })).rejects.toThrow(
    `Payment received ${part.billno} for ${billno} has been voided meanwhile, by`,
  );
});

test('an edit of an order is refused after a later deposit, but not after a delivery', async () => {
  const { send, dwid } = await openCounter();
  const order = { action: 'add' as const, clientid: dwid, details: [scarves(10)], finpay_cash: 20 };
  const { pk } = await send(saleOrderOps.save, { jsonparam: order });
  const load = () => send(saleOrderOps.load, { jsonparam: { pk } });
  // Sends back what others had settled when the order was loaded, so the save can tell whether
  // that has changed since.
  const edit = ({ settledByOthers, ...seen }: SaleOrderRecord) =>
    send(saleOrderOps.save, { jsonparam: { ...seen, action: 'edit', seenSettled: settledByOthers } });

  const beforeDelivery = await load();
  const open = await send(saleBillOps.loadByOrder, { jsonparam: { action: 'add', billid: pk } });
  const details = open.details.map((line) => ({ ...line, num: 4, total: 40 }));
  const sale = { action: 'add' as const, billid: pk, dwid, details };
  await send(saleBillOps.saveByOrder, { jsonparam: sale });
  // Delivering 4 of the 10 scarves changes the order but not its deposits, so a record loaded
  // before the delivery can still be saved.
  await edit(beforeDelivery);

  // Loaded again so that the deposit of 30 is the only change between this record and its second
  // use.
  const beforeDeposit = await load();
  await send(saleOrderOps.save, { jsonparam: { ...beforeDeposit, action: 'edit', card: 30 } });
  await expect(edit(beforeDeposit)).rejects.toMatchObject({ msgId: CHANGED_MEANWHILE });
});

// Both cases leave 30 in the customer's favour: three scarves returned with nothing paid out, or
// 130 paid for goods worth 100.
test.each([
  ['a return', -3, 0],
  ['a sale that was paid too much', 10, 130],
])('a refund on %s takes what is left out of the account', async (_, num, finpay_cash) => {
  const { send, book, sell, loadSale, figures } = await openCounter();
  const { pk } = await sell({ details: [scarves(num)], finpay_cash });
  const bill = await loadSale(pk);
  expect(bill.finpay_balance).toBe('30');
  // Paying back 25 and waiving 5 uses up the 30. Both figures are negative because the money goes
  // the other way, and only the 25 is entered in the account.
  const { pk: id } = await sell({ ...bill, action: 'edit', cash: -25, finpay_cash: -25, payFavor: -5 });
  expect([(await loadSale(pk)).finpay_balance, (await figures()).balance]).toEqual(['0', '0']);
  expect(book.accountEntries.find(({ billId }) => billId === id)).toMatchObject({ amount: '-25' });
  expect(await send(collectionOps.load, { pk: id })).toMatchObject({ finpayPaysum: '-25', payFavor: '-5' });
});

test('an order takes a later deposit, and a bill without a customer is paid later too', async () => {
  const { send, dwid, sell, loadSale, figures } = await openCounter();
  const order = { action: 'add' as const, clientid: dwid, details: [scarves(10)], finpay_cash: 20 };
  const { pk } = await send(saleOrderOps.save, { jsonparam: order });
  const saved = await send(saleOrderOps.load, { jsonparam: { pk } });
  await send(saleOrderOps.save, { jsonparam: { ...saved, action: 'edit', card: 30, finpay_card: 30 } });
  expect(await send(saleOrderOps.load, { jsonparam: { pk } })).toMatchObject({
    ...{ finpay_paysum: '50', finpay_balance: '-50' },
  });
  // The undelivered order adds no debt to the customer's balance, so both deposits, 20 + 30, stand
  // there as credit.
  expect((await figures()).balance).toBe('50');

  const walkIn = await sell({ dwid: 0, details: [scarves(2)], finpay_cash: 5 });
  await sell({ ...(await loadSale(walkIn.pk)), action: 'edit', cash: 15 });
  expect(await loadSale(walkIn.pk)).toMatchObject({ finpay_paysum: '20', finpay_balance: '0' });
  await expect(send(saleBillOps.disable, { pk: walkIn.pk })).rejects.toThrow('Void it first');
});

test('what a bill has verified stays settled for its collection, and is open again for its edit', async () => {
  const { send, dwid, sell } = await openCounter();
  const debt = await sell({ details: [scarves(1)] });
  const verified = { finpay_verifybillids: debt.pk, finpay_verifysum: -10 };
  // This bill of 20 also settles the earlier debt of 10. Seen from its own edit, that debt must be
  // offered again, so the count is 1. For a collection it is already settled, so the count is 0.
  const { pk: selfid } = await sell({ details: [scarves(2)], ...verified });
  const count = async (more: object) =>
    (await send(billPaymentOps.verifiableBills, { dwid, selfid, search_count: 1, ...more })).count;
  expect([await count({}), await count({ isCollection: 1 })]).toEqual([1, 0]);
});

test('money that a logistics company collects later is among its bills to pay over', async () => {
  const { send, set, book, sell, loadSale } = await openCounter();
  const { id: logis_dwid } = set.table(logisticsCompanies).all()[0]!;
  const { pk } = await sell({ details: [scarves(3)] });
  const agency = { agency: 30, finpay_agency: 30, logis_dwid, logis_billno: 'W77' };
  // The id is that of the later payment. It is this one, not the sale, that the agency list shows
  // and the receipt has to settle.
  const { pk: id } = await sell({ ...(await loadSale(pk)), action: 'edit', ...agency });
  const { dataList = [] } = await send(billPaymentOps.agencyBills, { logisDwid: logis_dwid });
  expect(dataList.find((bill) => bill.id === id)).toMatchObject({ finpayagency: '30', logisbillno: 'W77' });

  const owed = () => agencyBalances(book)(logis_dwid);
  const before = Number(owed());
  const receipt = {
    ...{ action: 'add' as const, hashkey: 'r1', logis_dwid, logisVerifybillids: id, logisVerifysum: 30 },
    ...{ details: [charge('901', 1, 2)], totalmoney: 2, finpay_cash: 28, finpay_remit: '' },
  };
  const save = (more = {}) => send(billPaymentOps.saveAgencyReceipt, { jsonparam: { ...receipt, ...more } });
  // A sum of 31 does not match the 30 on the bill. The refused attempt does not use up the
  // hashkey, as the next save succeeds with the same one.
  await expect(save({ logisVerifysum: 31 })).rejects.toThrow('Choose them again');
  const { pk: receiptId } = await save();
  // The repeat is recognised by its hashkey before the bills are looked at. With the new key 'r2'
  // the request gets further and fails because the bill is already settled.
  await expect(save()).rejects.toMatchObject({ msgId: RESUBMITTED });
  // The company keeps 2 for its service.
  expect([before - Number(owed()), book.get(receiptId).total]).toEqual([30, '28']);
  await expect(save({ hashkey: 'r2' })).rejects.toThrow('Choose them again');
  await expect(send(collectionOps.disable, { pk: id })).rejects.toThrow('Void it first');
});

test('the list of waybills has the cash on delivery of a later payment', async () => {
  const { send, set, sell, loadSale } = await openCounter();
  const { id: logis_dwid } = set.table(logisticsCompanies).all()[0]!;
  const { pk } = await sell({ details: [scarves(3)], logis_dwid, logis_billno: 'W78' });
  await sell({ ...(await loadSale(pk)), action: 'edit', agency: 30, logis_dwid, logis_billno: 'W78' });
  const { dataList } = await send(logisticsOps.list, { jsonparam: { searchKey: 'W78' } });
  // The sale and its later payment share a waybill number but give a single row, under the sale's
  // id and with the payment's 30.
  expect(dataList).toMatchObject([{ id: pk, agencySum: '30' }]);
});

test('what a logistics company has paid over for a bill can no longer be changed there', async () => {
  const { send, set, sell, loadSale } = await openCounter();
  const [logis_dwid, otherCompany] = set
    .table(logisticsCompanies)
    .all()
    .map(({ id }) => id);
  const { pk } = await sell({ details: [scarves(3)], finpay_agency: 30, logis_dwid });
  // Loads the bill afresh for each edit, so a refusal below comes from the receipt and not from an
  // outdated record.
  const edit = async (changes: object) => sell({ ...(await loadSale(pk)), action: 'edit', ...changes });
  await edit({ finpay_agency: 20 });
  const receipt = await send(billPaymentOps.saveAgencyReceipt, {
    jsonparam: {
      ...{ action: 'add', hashkey: 'r3', logis_dwid, logisVerifybillids: pk, logisVerifysum: 20 },
      ...{ details: [], totalmoney: 0, finpay_cash: 20 },
    },
  });
  // Raising the amount, clearing it and moving it to another company would each contradict the 20
  // that the receipt has settled.
  for (const changes of [{ finpay_agency: 30 }, { finpay_agency: '' }, { logis_dwid: otherCompany }]) {
    await expect(edit(changes)).rejects.toThrow('Void that one first');
  }
  // Other fields stay open to change while the receipt stands. After it is cancelled, the agency
  // amount can be changed too, and the 10 in cash added here is kept.
  await edit({ remark: 'Fragile', finpay_cash: 10 });
  await send(billPaymentOps.cancelAgencyReceipt, { pk: receipt.pk });
  await edit({ finpay_agency: 15 });
  expect(await loadSale(pk)).toMatchObject({ finpay_agency: '15', finpay_cash: '10' });
});
