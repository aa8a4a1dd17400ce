/*
 * Drives sales bills through the operations that the client calls, and checks what they do to
 * stock, customer balance, settlement accounts and lists. Each test opens a counter of its own and
 * saves bills with its sell helper, then compares the figures or the loaded record. A scarf costs
 * 10 unless a price is given, and a balance is what was paid minus what was billed, so a debt is
 * negative. Payments by code take two steps: the bill names the amount, and a later charge or an
 * opened QR code makes it count.
 */
import { AWAITING_CONFIRMATION, billPaymentOps } from '@client/contract/billPayments';
import { PayState, RESUBMITTED } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { scanOps } from '@client/contract/scan';
import { specialGoodsOps } from '@client/contract/specialGoods';
import { paymentsReceived } from '../../book/money';
import { filterRows } from '../../core/sums';
import { SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { shops } from '../../seed/organisation';
import { accounts } from '../../seed/settlementAccounts';
import { CONFIRMATION_POLLS, samplePayCodes } from './codePayments';
import { charge, salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

test('stock, balance and accounts follow a bill that is saved, edited and disabled', async () => {
  const { send, book, dwid, sell, loadSale, figures } = await openCounter();
  // The total is 5 × 19.9 - 19.9 + 8 = 87.6, and 30 + 20 is paid, which leaves a balance of -37.6.
  // Stock falls by 5 and rises by the 1 returned; freight does not touch it.
  const { pk, billno, version } = await sell({
    details: [scarves(5, 19.9, { rem: 'gift', _fromUniCode: 'U1' }), scarves(-1, 19.9), charge('901', 1, 8)],
    totalsum: 87.6,
    finpay_cash: 30,
    finpay_card: '20',
    finpay_cardaccountid: 5,
    finpay_alipay: '',
    addr: 'Dock 4',
  });
  expect(await figures()).toEqual({ stock: -4, balance: '-37.6' });
  // The card money goes to the account that the form chose. The empty amount for alipay makes no
  // entry.
  expect(filterRows(book.accountEntries, { billId: pk })).toMatchObject([
    { accountId: '1', amount: '30' },
    { accountId: '5', amount: '20' },
  ]);
  expect((await send(scanOps.billsOfUniCode, { uniCode: 'U1' })).dataList).toMatchObject([
    { billId: pk, billTypeId: '21' },
  ]);
  const saved = await loadSale(pk);
  expect(saved).toMatchObject({
    show_dwid: expect.stringMatching(/^Test Boutique/),
    addr: 'Dock 4',
    totalnum: '4',
    finpay_paysum: '50',
    finpay_balance: '-37.6',
    finpay_cardaccountid: '5',
    details: [
      { num: '5', total: '99.5', rem: 'gift', show_mat_propdres_styleid: 'S8001' },
      { num: '-1' },
      { flag: '2', mat_propdres_style_name: 'Freight' },
    ],
  });

  // The loaded line brings its pk along, which lets the edit change that line in place. The other
  // two lines are not sent and so leave the bill.
  const kept = saved.details[0]!;
  const edited = await sell({
    action: 'edit',
    pk,
    details: [{ ...kept, num: 2, total: 39.8 }],
    finpay_cash: 40,
    finpay_card: '',
  });
  expect([version, edited.version]).toEqual(['1', '2']);
  // The edited bill replaces the effects of the first one instead of adding to them: 40 paid for
  // 39.8 leaves 0.2, and just 2 scarves are out of stock.
  expect(await figures()).toEqual({ stock: -2, balance: '0.2' });
  expect((await loadSale(pk)).details).toMatchObject([{ pk: kept.pk, num: '2' }]);
  expect(await send(saleBillOps.list, { jsonparam: { dwid } })).toMatchObject({
    sumrow: { totalnum: '2', totalmoney: '39.8', actualpay: '40' },
  });

  // Voiding takes back both the goods and the money, so the figures return to where the counter
  // started.
  await send(saleBillOps.disable, { pk });
  expect(await figures()).toEqual({ stock: 0, balance: '0' });
  await expect(sell({ action: 'edit', pk, details: [kept] })).rejects.toThrow(
    `Sales bill ${billno} has been voided.`,
  );
});

test('a loaded bill that is sent back with a remark stays as it was, unless it is outdated', async () => {
  const { sell, loadSale, figures } = await openCounter();
  const debt = await sell({ details: [scarves(1)] });
  // The sum to settle carries the sign of the balance, so a debt of 10 is given as -10.
  const verification = { finpay_verifybillids: debt.pk, finpay_verifysum: -10 };
  const { pk } = await sell({
    shopid: 2,
    deliver: 104,
    details: [scarves(3)],
    finpay_weixinpay: 25,
    ...verification,
  });
  const before = await loadSale(pk);
  // The whole loaded record goes back as the form would send it, with another shopid than the bill
  // was saved with. The comparison below expects that this moves nothing.
  await sell({ ...before, action: 'edit', remark: 'Call first', shopid: 1 });
  // These two fields may differ between two loads of the same bill, so they are left out of the
  // comparison.
  const { globalId: _, time: __, ...unchanged } = before;
  expect(await loadSale(pk)).toMatchObject({
    ...unchanged,
    version: '2',
    remark: 'Call first',
    rem: 'Call first',
  });
  // The customer bought for 10 + 30 and paid 25. Settling the earlier debt moves it between bills
  // and does not change this sum.
  expect((await figures()).balance).toBe('-15');
  // The record still says version 1 while the stored bill is at 2, so saving it would overwrite
  // the edit above.
  await expect(sell({ ...before, action: 'edit' })).rejects.toThrow('changed meanwhile');
});

test('the money for a bill of another shop belongs to the shop of the user who takes it', async () => {
  const { book, set, dwid, as, sell, loadSale } = await openCounter();
  const { pk } = await sell({ shopid: 2, details: [scarves(10)], finpay_cash: 20, finpay_card: 30 });
  // Puts the shop of each payment next to the shop that owns the account it was booked to, as the
  // two have to agree. If a way of paying has several entries, the map keeps the account of the
  // last one.
  const received = () => {
    const shopOfAccount = new Map(
      filterRows(book.accountEntries, { billId: pk }).map((entry) => [
        entry.way,
        set.table(accounts).get(entry.accountId).invid,
      ]),
    );
    return filterRows(paymentsReceived(book), { billId: pk }).map(({ way, amount, shopId }) => [
      way,
      amount,
      shopId,
      shopOfAccount.get(way),
    ]);
  };
  // The goods are sold for shop 2, but the user who takes the money works in shop 1.
  expect(received()).toEqual([
    ['finpay_cash', '20', '1', '1'],
    ['finpay_card', '30', '1', '1'],
  ]);

  const colleague = as(SECOND_SHOP_LOGIN);
  const loaded = await loadSale(pk);
  // The cash rises from 20 to 25 and stays with shop 1, which took it first. The new payment of 5
  // belongs to shop 2, and the untouched card payment does not move.
  await colleague(saleBillOps.save, {
    jsonparam: { ...loaded, action: 'edit', dwid, finpay_cash: 25, finpay_weixinpay: 5 },
  });
  expect(received()).toEqual([
    ['finpay_cash', '25', '1', '1'],
    ['finpay_weixinpay', '5', '2', '2'],
    ['finpay_card', '30', '1', '1'],
  ]);
});

// What decides is whether the replaced payment stands as received at the time of the edit. A
// payment by code that was not charged, or was refunded, leaves no shop to inherit from.
test.each([
  ['received stays in the shop that took it', 'finpay_card', false, '1'],
  ['never made belongs to the shop that takes the cash', 'aggregate_pay', false, '2'],
  ['refunded belongs to the shop that takes the cash', 'aggregate_pay', true, '2'],
])("a colleague's cash in place of a payment that was %s", async (_, way, isRefunded, shopId) => {
  const { send, book, as, sell, loadSale } = await openCounter();
  const { pk } = await sell({ details: [scarves(1)], [way]: 10 });
  if (isRefunded) {
    await send(billPaymentOps.charge, { pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
    await send(billPaymentOps.refund, { pk });
  }
  const loaded = await loadSale(pk);
  // Emptying the first way of paying and entering the same 10 as cash is one edit, so the sum paid
  // does not change while the way does.
  await as(SECOND_SHOP_LOGIN)(saleBillOps.save, {
    jsonparam: { ...loaded, action: 'edit', [way]: '', finpay_cash: 10 },
  });
  expect(filterRows(paymentsReceived(book), { billId: pk })).toMatchObject([
    { way: 'finpay_cash', amount: '10', shopId },
  ]);
});

// The goods add up to 99.6 and the total was rounded to 100. An edit that leaves out the total and
// the payments must not fall back to 99.6 or drop the cash.
test('an edit without totals and pay fields keeps the payments and the rounded total', async () => {
  const { sell, loadSale } = await openCounter({ sales_need_roundoff: '1' });
  const details = [scarves(1, 99.6)];
  const { pk } = await sell({ details, totalsum: 100, finpay_cash: 100 });
  await sell({ action: 'edit', pk, details, remark: 'From the warehouse' });
  expect(await loadSale(pk)).toMatchObject({ version: '2', totalsum: '100', finpay_cash: '100' });
});

test('a stored hashkey is refused with the stored bill; that of a refused save can be sent again', async () => {
  const { sell, figures } = await openCounter();
  const debt = await sell({ details: [scarves(1)] });
  const body = { hashkey: 'k1', details: [scarves(1)], finpay_verifybillids: debt.pk, finpay_verifysum: -10 };
  // The scarf costs 10, so a total of 11 is refused. The same key has to work in the next call,
  // which shows that a refused save does not use it up.
  await expect(sell({ ...body, totalsum: 11 })).rejects.toThrow('not the sum');
  const { pk } = await sell(body);
  // The debt is settled by now, which would be a reason to refuse as well. The key has to be
  // looked at first, because its refusal carries the pk of the stored bill.
  await expect(sell(body)).rejects.toMatchObject({ msgId: RESUBMITTED, pk });
  await expect(sell({ ...body, action: 'edit', pk })).rejects.toMatchObject({ msgId: RESUBMITTED, pk });
  // The stock counts the debt's scarf and one more, so neither of the repeated saves has posted
  // anything.
  expect(await figures()).toEqual({ stock: -2, balance: '-20' });
});

// A row without a fourth entry is expected to be saved. For the sums, 3 × 3.335 = 10.005 is
// rounded to 10.01, while 9.9 - 0.9 = 9 does not allow 9.01. Three lines of 9.6 make 30 when each
// is rounded to 10, though their exact sum is 28.8.
test.each<[string, Record<string, string>, Partial<SaleBillBody>, string?]>([
  ['the exact sum, rounded', {}, { details: [scarves(3, 3.335)], totalsum: 10.01 }],
  [
    'a cent too much',
    {},
    { details: [scarves(3, 3.3), charge('903', -1, 0.9)], totalsum: 9.01 },
    'not the sum',
  ],
  ['whole money without that setting', {}, { details: [scarves(1, 99.6)], totalsum: 100 }, 'not the sum'],
  ['whole money', { sales_need_roundoff: '1' }, { details: [scarves(1, 99.6)], totalsum: 100 }],
  [
    'more than rounding',
    { sales_need_roundoff: '1' },
    { details: [scarves(1, 99.6)], totalsum: 101 },
    'not the sum',
  ],
  [
    'whole line amounts',
    { sales_smalltotal_need_roundoff: '1' },
    { details: [1, 2, 3].map(() => scarves(1, 9.6, { total: 10 })), totalsum: 30 },
  ],
  ['a quantity that is no number', {}, { details: [{ ...scarves(1), num: '-' }] }, 'not a number'],
  ['an unknown style', {}, { details: [scarves(1, 1, { mat_propdres_styleid: 5 })] }, 'does not exist'],
  ['nothing', {}, {}, 'needs goods or a payment'],
  ['a payment only', {}, { finpay_cash: 5 }],
  ['a wrong stored-value code', {}, { details: [scarves(1)], finpay_verifycode: '1' }, 'code is wrong'],
])('a save with %s', async (_, params, body, refusal = 'saved') => {
  const { sell } = await openCounter(params);
  // Success and refusal both become a text, so that one assertion can serve all rows.
  const outcome = await sell(body).then(
    () => 'saved',
    ({ message }) => message,
  );
  expect(outcome).toContain(refusal);
});

test('a pending bill has no effect and is listed apart until it is taken up', async () => {
  const { send, dwid, sell, figures } = await openCounter();
  // Returns the ids that a list shows for this customer in the given states. The type arguments
  // give the two operations a common shape, since either can be passed.
  const idsIn = async (
    operation: typeof saleBillOps.pendingList | typeof saleBillOps.list,
    invalidflag: string,
  ) =>
    (
      await send<object, { dataList?: { id: string }[] }>(operation, { jsonparam: { dwid, invalidflag } })
    ).dataList?.map(({ id }) => id);
  const body = { details: [scarves(2)], finpay_cash: 5 };
  // Two pending bills are saved and the first is voided, so the customer's pending bill has to be
  // the second.
  const dropped = await sell({ ...body, invalidflag: '9' });
  const { pk } = await sell({ ...body, invalidflag: '9' });
  await send(saleBillOps.disable, { pk: dropped.pk });
  expect(await figures()).toEqual({ stock: 0, balance: '0' });
  expect(await send(saleBillOps.customerBalance, { dwid, invid: 1, billtype: 0 })).toMatchObject({
    pendingid: pk,
  });
  // Bill type 2 asks for a pending order, and this customer has none.
  expect(await send(saleBillOps.customerBalance, { dwid, invid: 1, billtype: 2 })).not.toHaveProperty(
    'pendingid',
  );
  expect(await idsIn(saleBillOps.pendingList, '9')).toEqual([pk]);
  expect(await idsIn(saleBillOps.pendingList, '1')).toEqual([dropped.pk]);
  // Even when asked for every one of these states, the list of sales shows neither the pending
  // bill nor the one voided while pending.
  expect(await idsIn(saleBillOps.list, '0,1,9')).toEqual([]);

  // Saving without the pending flag posts the bill under the same pk. From here on it counts: 2
  // scarves leave, and 5 - 20 gives -15.
  await sell({ ...body, action: 'edit', pk });
  expect(await figures()).toEqual({ stock: -2, balance: '-15' });
  expect(await idsIn(saleBillOps.pendingList, '9')).toEqual([]);
  expect(await idsIn(saleBillOps.list, '0')).toEqual([pk]);
  // The way back is closed, because a posted bill has already moved goods and money.
  await expect(sell({ ...body, action: 'edit', pk, invalidflag: '9' })).rejects.toThrow(
    'cannot become a pending',
  );
});

describe('verification', () => {
  it('moves the open amounts of earlier bills to the new one, and back when that is disabled', async () => {
    const { send, dwid, sell, loadSale, figures } = await openCounter();
    // With selfid the list is made for a bill that is being edited, without it for a new one.
    const open = async (selfid?: string) =>
      (await send(billPaymentOps.verifiableBills, { dwid, selfid })).dataList?.map(({ id, balance }) => [
        id,
        balance,
      ]);
    // This leaves 39.9 - 100 = -60.1 open. The next bill is overpaid by 10, and the third is paid
    // exactly, so it is not offered for settling.
    const debt = await sell({ details: [scarves(10)], finpay_cash: 39.9 });
    const surplus = await sell({ details: [scarves(1)], finpay_cash: 20 });
    await sell({ details: [scarves(1)], finpay_cash: 10 });
    const bothOpen = [
      [surplus.pk, '10'],
      [debt.pk, '-60.1'],
    ];
    expect(await open()).toEqual(bothOpen);
    // Asking for the count gives the number of open bills and no rows, whatever page size is sent.
    expect(
      await send(billPaymentOps.verifiableBills, { dwid, search_list: 0, search_count: 1 }),
    ).toMatchObject({
      count: 2,
      dataList: [],
    });

    // A debt and a surplus can be settled together: -60.1 + 10 = -50.1. The new bill then ends at
    // 70 - 20 - 50.1 = -0.1.
    const verification = { finpay_verifybillids: `${debt.pk},${surplus.pk}`, finpay_verifysum: -50.1 };
    const { pk } = await sell({ details: [scarves(2)], finpay_cash: 70, ...verification });
    expect(await open()).toEqual([[pk, '-0.1']]);
    // Seen from the new bill itself, the two that it settles are still to choose from, and it does
    // not offer itself.
    expect(await open(pk)).toEqual(bothOpen);
    expect((await loadSale(debt.pk)).finpay_balance).toBe('0');
    expect((await figures()).balance).toBe('-0.1');
    // Both bills have nothing open any more, so the refusal has to name the two of them.
    await expect(sell({ details: [scarves(1)], ...verification })).rejects.toThrow(
      /settled or voided: XS\w+, XS\w+\. Choose/,
    );
    // The new bill has taken over this debt. Voiding the debt alone would leave the new bill with
    // an amount that has no origin, so the new bill must go first.
    await expect(send(saleBillOps.disable, { pk: debt.pk })).rejects.toThrow('Void it first');

    await send(saleBillOps.disable, { pk });
    expect(await open()).toEqual(bothOpen);
  });

  it("takes another customer's bill only from a child unit", async () => {
    const child = await openCounter();
    const debt = await child.sell({ details: [scarves(3)] });
    const { send, dwid, sell, figures } = await openCounter();
    const body = { finpay_verifybillids: debt.pk, finpay_verifysum: -30, finpay_cash: 20 };
    // The same body is refused now and accepted below; just the link between the customers changes
    // in between.
    await expect(sell(body)).rejects.toThrow('somebody else');
    await send(customerOps.save, { pk: child.dwid, jsonparam: { superid: dwid } });
    await sell(body);
    // The child's debt of 30 moves to the parent, which paid 20 and so owes 10.
    expect([(await child.figures()).balance, (await figures()).balance]).toEqual(['0', '-10']);
  });
});

describe('a payment by code', () => {
  // The bill names 30 to be paid by code, but nothing has been charged yet, so it counts as unpaid
  // until a test does so.
  const unpaidBill = async () => {
    const counter = await openCounter();
    const { pk } = await counter.sell({ details: [scarves(3)], aggregate_pay: 30 });
    return {
      ...counter,
      pk,
      chargeTo: (authCode: string) => counter.send(billPaymentOps.charge, { pk, bizType: 1100, authCode }),
      isPaid: async () => (await counter.send(billPaymentOps.payStatus, { pk })).data?.paid,
    };
  };

  it('counts once the customer has confirmed it, and until it is refunded', async () => {
    const { send, pk, sell, chargeTo, isPaid, loadSale, figures } = await unpaidBill();
    // The settled amounts are returned under the name that a save expects, to show what the form
    // knew when it was loaded.
    const { settledByOthers: seenSettled, ...unpaid } = await loadSale(pk);
    await expect(chargeTo(samplePayCodes.refused)).rejects.toThrow('invalid');
    // A refused code must not leave a charge waiting, so as many polls as a confirmation needs
    // still find the bill unpaid.
    for (let poll = 0; poll < CONFIRMATION_POLLS; poll += 1) expect(await isPaid()).toBe(false);
    await expect(chargeTo('134567')).rejects.toMatchObject({ code: AWAITING_CONFIRMATION });
    // A charge that waits for the customer is not money yet.
    expect((await figures()).balance).toBe('-30');
    // The status turns to paid at the last of these polls and not before.
    for (let poll = 1; poll <= CONFIRMATION_POLLS; poll += 1)
      expect(await isPaid()).toBe(poll === CONFIRMATION_POLLS);
    expect(await loadSale(pk)).toMatchObject({
      finpay_paystat: PayState.paid,
      finpay_paysum: '30',
      finpay_balance: '0',
    });
    await expect(chargeTo(samplePayCodes.paidAtOnce)).rejects.toThrow('has been paid');
    // The form that the bill was saved from may save it again.
    await sell({ ...unpaid, action: 'edit', seenSettled });
    // The amount is fixed once it has been received. Changing 30 to 40 needs a refund first.
    await expect(sell({ action: 'edit', pk, details: [scarves(3)], aggregate_pay: 40 })).rejects.toThrow(
      'Refund it',
    );

    await send(billPaymentOps.refund, { pk });
    expect((await figures()).balance).toBe('-30');
  });

  it("is made by opening the bill's QR code", async () => {
    const { send, pk, isPaid } = await unpaidBill();
    // Fetching the address in the code stands for the customer who opens it, and that alone makes
    // the payment.
    await fetch((await send(billPaymentOps.payCode, { pk })).data!.qrcode);
    expect(await isPaid()).toBe(true);
  });

  it.each([
    ['a sale', saleBillOps],
    ['an order', saleOrderOps],
  ])('has to be refunded before %s is voided', async (_, { save, disable }) => {
    const { send, dwid } = await openCounter();
    // The body serves both operations: a sale takes the customer from dwid, an order from
    // clientid.
    const body = { action: 'add' as const, dwid, clientid: dwid, details: [scarves(3)], aggregate_pay: 30 };
    const { pk } = await send(save, { jsonparam: body });
    await send(billPaymentOps.charge, { pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
    await expect(send(disable, { pk })).rejects.toThrow('Refund it first');
    // After the refund the same call that was refused goes through.
    await send(billPaymentOps.refund, { pk });
    await send(disable, { pk });
  });

  it('is refused for what was paid in cash meanwhile', async () => {
    const { send, pk, chargeTo, isPaid, figures } = await unpaidBill();
    // The QR code and the waiting charge are both started for the full 30, before the cash comes
    // in.
    const { qrcode } = (await send(billPaymentOps.payCode, { pk })).data!;
    await expect(chargeTo('134567')).rejects.toMatchObject({ code: AWAITING_CONFIRMATION });
    // Cash of 10 leaves 20 to pay. The empty details do not clear the goods, as the balance of -20
    // at the end shows.
    await send(saleBillOps.save, { jsonparam: { action: 'edit', pk, details: [], cash: 10 } });

    const refusal = 'Only 20 is left to pay';
    await expect(chargeTo(samplePayCodes.paidAtOnce)).rejects.toThrow(refusal);
    await expect(send(billPaymentOps.payCode, { pk })).rejects.toThrow(refusal);
    await fetch(qrcode);
    // Neither the code opened late nor the charge that was waiting may still take 30, so the bill
    // stays unpaid through all the polls.
    for (let poll = 0; poll < CONFIRMATION_POLLS; poll += 1) expect(await isPaid()).toBe(false);
    expect((await figures()).balance).toBe('-20');
  });

  it('may take more than its bill, and a deposit', async () => {
    const { send, dwid, sell, figures } = await openCounter();
    const charged = (pk: string) =>
      send(billPaymentOps.charge, { pk, bizType: 1100, authCode: samplePayCodes.paidAtOnce });
    // Paying 50 for goods of 30 leaves 20 in the customer's favour. The order adds its deposit of
    // 15 and bills no goods yet, which makes 35.
    await charged((await sell({ details: [scarves(3)], aggregate_pay: 50 })).pk);
    const order = { action: 'add' as const, clientid: dwid, details: [scarves(3)], aggregate_pay: 15 };
    await charged((await send(saleOrderOps.save, { jsonparam: order })).pk);
    expect((await figures()).balance).toBe('35');
  });
});

test('cancelling an agency receipt reopens the bills that it settled', async () => {
  const { send } = await openCounter();
  const [receipt] = (await send(billPaymentOps.agencyReceipts, {})).dataList!;
  const open = async () =>
    (await send(billPaymentOps.agencyBills, { logisDwid: receipt!.logisDwid })).dataList;
  // Finds the bill by the number and the amount on the receipt, which works because this receipt
  // settles a single bill.
  const settled = expect.objectContaining({
    billno: receipt!.verifybillnos,
    finpayagency: receipt!.totalmoney,
  });
  // This check comes first to prove that the cancellation is what brings the bill back.
  expect(await open()).not.toContainEqual(settled);
  await send(billPaymentOps.cancelAgencyReceipt, { pk: receipt!.id });
  expect(await open()).toContainEqual(settled);
});

test('the ticket and its share link show the bill, with its texts escaped', async () => {
  const { send, sell } = await openCounter();
  const { pk, billno } = await sell({ details: [scarves(1)], remark: '<script>' });
  const { data } = await send(saleBillOps.ticketPage, { id: pk });
  expect(data?.val).toContain(billno);
  expect(data?.val).not.toContain('<script>');
  // The link has to serve the same page as the ticket, so the escaping holds for it too.
  expect(await (await fetch((await send(saleBillOps.shareInfo, { pk })).URL)).text()).toBe(data?.val);
});

test('the line list filters returns and sums what a discount took off', async () => {
  const { send, dwid, sell } = await openCounter();
  // The discount takes 1 off each of 4 scarves, which gives the 4 in diffsum. The money is 36 - 10
  // = 26, as the freight of 5 is no line of this style.
  await sell({
    details: [scarves(4, 10, { discount: 0.9, realprice: 9 }), scarves(-1), charge('901', 1, 5)],
  });
  // The style is searched for in lower case although it is stored as S8001.
  const sums = async (returnFlag: string) =>
    (await send(saleBillOps.lineList, { dwid, stylename: 's8001', returnFlag })).sumrow;
  expect(await sums('')).toEqual({ num: '3', mat_money: '26', diffsum: '4' });
  expect(await sums('1')).toEqual({ num: '-1', mat_money: '-10', diffsum: '0' });
});

test('the allotted flag survives an edit and does not raise the version', async () => {
  const { send, sell, loadSale } = await openCounter();
  const { pk } = await sell({ details: [scarves(1)] });
  await send(saleBillOps.setAllotted, { pk });
  // The edit still names version 1 after the flag was set. If setting the flag raised the version,
  // this save would be refused as outdated.
  await sell({ action: 'edit', pk, version: 1, details: [scarves(2)] });
  expect((await loadSale(pk)).invdisflag).toBe('1');
  await send(saleBillOps.cancelAllotted, { pk });
  expect((await loadSale(pk)).invdisflag).toBe('0');
});

test('a new kind of charge can be billed, and is listed after it is switched off', async () => {
  const { send, sell, loadSale } = await openCounter();
  const kind = { typeid: 9, name: 'Voucher', negative: 1 } as const;
  const { pk: id = '' } = await send(specialGoodsOps.save, { jsonparam: { ...kind, action: 'add' } });
  // The voucher counts against the goods: 10 - 3 = 7.
  const { pk } = await sell({ details: [scarves(1), charge(id, -1, 3)] });
  await send(specialGoodsOps.save, { jsonparam: { ...kind, action: 'edit', pk: id, flag: 1 } });
  expect((await send(specialGoodsOps.list, {})).dataList?.at(-1)).toMatchObject({
    id,
    negative: '1',
    delflag: '1',
  });
  // The bill has to go on showing the name of a charge that can no longer be chosen.
  expect(await loadSale(pk)).toMatchObject({
    totalsum: '7',
    details: [{}, { mat_propdres_style_name: 'Voucher' }],
  });
});

test('a shop that is bound to a warehouse sells the goods of the warehouse', async () => {
  const { set, book, sell, figures } = await openCounter();
  const shop = set.table(shops).get('1');
  // The binding is in place for the sale alone. The checks below read what the bill stored, so
  // they hold after the shop is put back.
  set.table(shops).change('1', { bindinvid: '3' });
  const { pk } = await sell({ details: [scarves(2)] });
  set.table(shops).change('1', shop);
  // The debt arises as usual, but the stock of the selling shop does not change, because the goods
  // leave shop 3.
  expect(await figures()).toEqual({ stock: 0, balance: '-20' });
  expect(book.get(pk)).toMatchObject({ shopId: '1', stockShopId: '3' });
  expect(book.movements.at(-1)).toMatchObject({ shopId: '3', styleId: '10001' });
});
