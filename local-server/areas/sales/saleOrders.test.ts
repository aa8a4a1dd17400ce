/*
 * Follows sales orders through deposit, billing, delivery, termination and disabling, using the
 * same operations as the client. Most tests start from `order`, which saves an order at a fresh
 * counter and returns helpers bound to it. Scarves cost 10 unless a second argument gives another
 * price, and the expected stock and balances follow from that. Two ways of working are covered: by
 * default a sales bill moves the goods itself, while with `sales_deliver_separate_mode` it leaves
 * them owed until a delivery takes them.
 */
import { billPaymentOps } from '@client/contract/billPayments';
import { type BillLineBody, CHANGED_MEANWHILE, type Figure } from '@client/contract/bills';
import { OwedGrouping, owedGoodsOps } from '@client/contract/owedGoods';
import { pickingBillOps } from '@client/contract/pickingBills';
import { printOps } from '@client/contract/printing';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { MORE_THAN_OWED, saleDeliveryOps } from '@client/contract/saleDeliveries';
import {
  DeliverStatus,
  OrderGroup,
  type SaleOrderBody,
  StaffDetailSearchType,
  saleOrderOps,
} from '@client/contract/saleOrders';
import { statisticsOps } from '@client/contract/statistics';
import { dayText } from '../../core/times';
import { documentsByOperation } from '../printing/documents';
import { charge, salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

/**
 * Saves an order with `body` and adds helpers for it to those of the counter. They read afresh on
 * each call, so a test can compare the state before and after a step.
 */
async function order(body: Partial<SaleOrderBody>) {
  const counter = await openCounter();
  const { send, dwid } = counter;
  // Later fields win, so `edit` replaces the action 'add' while keeping the customer.
  const save = (fields: Partial<SaleOrderBody>) =>
    send(saleOrderOps.save, { jsonparam: { action: 'add', clientid: dwid, details: [], ...fields } });
  const { pk } = await save(body);
  return {
    ...counter,
    pk,
    edit: (details: BillLineBody[]) => save({ action: 'edit', pk, details }),
    loadByOrder: () => send(saleBillOps.loadByOrder, { jsonparam: { billid: pk, action: 'add' } }),
    deliver: (details: BillLineBody[]) =>
      send(saleBillOps.saveByOrder, { jsonparam: { action: 'add', billid: pk, dwid, details } }),
    // Undefined if the list leaves the order out, as it does while the order is pending.
    row: async () => (await send(saleOrderOps.list, { jsonparam: { id: pk } })).dataList?.[0],
    openPerLine: async () =>
      (await send(saleOrderOps.load, { jsonparam: { pk } })).details.map(({ restnum }) => restnum),
  };
}

test('a sales bill takes goods from a picking list of its order only after a warning', async () => {
  const { send, pk, dwid, loadByOrder, deliver, book } = await order({ details: [scarves(10)] });
  // Puts 4 of the 10 on a picking list, which leaves 6 that a sales bill can take without a
  // warning.
  const items = [{ orderId: pk, orderDetId: book.get(pk).lines[0]!.id, planNum: 4 }];
  await send(pickingBillOps.create, { jsonParam: { rows: [{ items }] } });
  const { details } = await loadByOrder();
  // The loaded lines ask for all 10, more than the 6 that are free. `enableSkip` tells that the
  // refusal can be overridden.
  await expect(deliver(details)).rejects.toMatchObject({ enableSkip: 1, msgId: MORE_THAN_OWED });
  const { pk: sale } = await deliver([{ ...details[0]!, num: 5 }]);

  const edit = async (num: number, more: Partial<SaleBillBody> = {}) => {
    const { details: saved } = await send(saleBillOps.load, { jsonparam: { pk: sale } });
    const changed = [{ ...saved[0]!, num }];
    return send(saleBillOps.save, {
      jsonparam: { action: 'edit', pk: sale, dwid, details: changed, ...more },
    });
  };
  // With 5 billed, 5 are open and 4 of them are being picked, so one more piece just fits.
  await edit(6);
  // Now the 4 left are all on the picking list, yet saving the same number again takes nothing
  // more and must pass.
  await edit(6, { remark: 'Call first' });
  // The seventh piece would have to come from the picking list.
  await expect(edit(7)).rejects.toThrow('has 4 still to deliver. Of these, 4 are on a picking list');
  await edit(7, { skipMsgIds: MORE_THAN_OWED });
});

test('a delivery can be saved in spite of a note on its order, but not after another delivery', async () => {
  const { send, pk, dwid, loadByOrder, edit } = await order({ details: [scarves(10), charge('901', 1, 6)] });
  const { version, details } = await loadByOrder();
  // Bills 4 of the 10, so a second delivery of 4 would still fit the 6 that are left; the number
  // of pieces alone would not stop it.
  const deliver = (sourceVersion: Figure) =>
    send(saleBillOps.saveByOrder, {
      jsonparam: {
        action: 'add',
        billid: pk,
        dwid,
        details: details.map((line) => (line.billid ? { ...line, num: 4 } : line)),
        sourceVersion,
      },
    });

  // Saves the order with the same lines, which is enough to outdate the version read before.
  await edit([scarves(10), charge('901', 1, 6)]);
  // Keeps the refusal as a value, because the version it carries is what the next attempt sends to
  // confirm.
  const refusal = await deliver(version).catch((error) => error);
  expect(refusal).toMatchObject({ msgId: CHANGED_MEANWHILE, version: expect.any(String) });
  await deliver(refusal.version);
  // The delivery just saved has outdated that version. This refusal brings no new one, so it
  // cannot be confirmed by sending again.
  const second = await deliver(refusal.version).catch((error) => error);
  expect([second.msgId, second.version]).toEqual([CHANGED_MEANWHILE, undefined]);
});

test('a line without pieces leaves the sales bill of an order with a correction, too', async () => {
  const { send, pk, dwid, loadByOrder, deliver, loadSale } = await order({
    details: [scarves(10), scarves(5, 8)],
  });
  const { pk: sale } = await deliver((await loadByOrder()).details);
  const [first, second] = (await loadSale(sale)).details;
  // Sets the line of 10 to no pieces and keeps the line of 5, which is then the only one left.
  const details = [{ ...first!, num: 0 }, second!];
  await send(saleBillOps.saveByOrder, {
    jsonparam: { action: 'edit', pk: sale, billid: pk, dwid, details },
  });
  expect((await loadSale(sale)).details.map(({ num }) => num)).toEqual(['5']);
});

test('a delivery cannot be saved for the former customer of its order', async () => {
  const { send, pk, dwid, loadByOrder } = await order({ details: [scarves(10)] });
  const { version, details } = await loadByOrder();
  // A second counter brings another customer, to whom the order is moved after the sale was
  // prepared.
  const { dwid: clientid } = await openCounter();
  await send(saleOrderOps.save, { jsonparam: { action: 'edit', pk, clientid, details: [scarves(10)] } });
  const refusal = await send(saleBillOps.saveByOrder, {
    jsonparam: { action: 'add', billid: pk, dwid, details, sourceVersion: version },
  }).catch((error) => error);
  // No version comes back: a change of customer cannot be confirmed, unlike a mere edit.
  expect([refusal.msgId, refusal.version]).toEqual([CHANGED_MEANWHILE, undefined]);
});

test('an order with a deposit is delivered by two sales bills and finished', async () => {
  const { send, pk, dwid, loadByOrder, deliver, row, figures } = await order({
    details: [scarves(10), charge('901', 1, 6)],
    finpay_cash: 30,
  });
  // An order moves no stock, and its deposit stands as 30 in the customer's favour.
  expect(await figures()).toEqual({ stock: 0, balance: '30' });
  expect(await row()).toMatchObject({
    num: '10',
    diffnum: '10',
    paysum: '30',
    deliverStatus: DeliverStatus.none,
  });
  expect((await send(billPaymentOps.verifiableBills, { dwid })).dataList).toMatchObject([
    { id: pk, balance: '30' },
  ]);

  const first = await loadByOrder();
  // The whole order is open: 10 x 10 for the scarves plus the charge of 6. The deposit of 30 must
  // not show up as paid on the bill.
  expect(first).toMatchObject({ pk, dwid, totalsum: '106', finpay_paysum: '0' });
  expect(first).not.toHaveProperty('finpay_cash');
  // Bills 4 scarves for 40 and the charge of 6.
  await deliver([{ ...first.details[0]!, num: 4, total: 40 }, first.details[1]!]);
  expect(await row()).toMatchObject({ recvnum: '4', diffnum: '6', flag: 'Partly delivered' });
  expect((await send(saleOrderOps.lineList, { dwid })).sumrow).toMatchObject({
    num: '10',
    recvnum: '4',
    diffnum: '6',
  });
  // What is left is 6 x 10. The charge has been billed and does not come back.
  expect(await loadByOrder()).toMatchObject({ totalsum: '60', details: [{ num: '6', originNum: '6' }] });

  // This line does not come from `loadByOrder`, yet it counts towards the order: 4 + 2 = 6
  // received.
  await deliver([scarves(2)]);
  await send(saleOrderOps.finish, { pk });
  // Finishing turns the 4 open pieces into cancelled ones, so that 6 received, 0 open and 4
  // cancelled still make 10.
  expect(await row()).toMatchObject({ recvnum: '6', diffnum: '0', cancelnum: '4', flag: 'Finished' });
  expect(await send(saleOrderOps.load, { jsonparam: { pk } })).toMatchObject({
    flag: DeliverStatus.complete,
  });
  // Sold are 40 + 6 + 20 = 66; less the deposit of 30, the customer owes 36.
  expect(await figures()).toEqual({ stock: -6, balance: '-36' });
  // A finished order refuses both to prepare a sale and to save one.
  await expect(loadByOrder()).rejects.toThrow('Nothing is left');
  await expect(deliver([scarves(1)])).rejects.toThrow('Nothing is left');
});

test('progress is kept per line and follows the sales bill when that is edited or disabled', async () => {
  const { send, sell, loadSale, loadByOrder, deliver, openPerLine } = await order({
    details: [scarves(3), scarves(5, 8)],
  });
  const { details } = await loadByOrder();
  // Bills 2 of the 5 on the second line, which leaves 3. The returned scarf does not raise what is
  // open on the first line.
  const { pk } = await deliver([{ ...details[1]!, num: 2, total: 16 }, scarves(-1)]);
  expect(await openPerLine()).toEqual(['3', '3']);

  const [sold] = (await loadSale(pk)).details;
  // Billing 7 where 5 were ordered leaves 0 open, not -2.
  await sell({ action: 'edit', pk, details: [{ ...sold!, num: 7, total: 56 }] });
  expect(await openPerLine()).toEqual(['3', '0']);
  // Disabling the bill gives its line back in full, so 5 are open again.
  await send(saleBillOps.disable, { pk });
  expect(await openPerLine()).toEqual(['3', '5']);
});

test('an order whose sales bills are delivered later counts what has left, and what was ended on them', async () => {
  const { send, set, book, dwid, owner, pk, deliver, row, openPerLine } = await order({
    details: [scarves(10)],
  });
  const [, printed] = documentsByOperation.find(
    ([operation]) => operation === printOps.saleOrderWithDeliveries,
  )!;
  // From here on, a sales bill alone sends nothing; goods leave through `sendGoods`.
  set.params.set('sales_deliver_separate_mode', '1');
  const day = dayText(Date.now());
  // Counts the whole day's business, including what other orders add, so the test compares
  // differences.
  const totals = async () => {
    const { data } = await send(statisticsOps.business, { jsonParam: { startDate: day, endDate: day } });
    return [Number(data!.send), Number(data!.nosend)] as const;
  };
  // Taken when the 10 pieces of this order are already open, hence the `+ 10` in the comparison
  // below.
  const [sentBefore, openBefore] = await totals();
  // The status by which the list must find an order that shows the given flag. It follows the flag
  // and can differ from `deliverStatus` in the row: with goods billed but not sent, the flag is
  // 'Not delivered' and `deliverStatus` is partial.
  const soughtAs: Record<string, DeliverStatus> = {
    'Not delivered': DeliverStatus.none,
    'Partly delivered': DeliverStatus.partial,
    Billed: DeliverStatus.complete,
    Finished: DeliverStatus.complete,
  };
  /** What the list, its lines, the data tab, the order itself and its print say. */
  const progress = async () => {
    const { flag, recvnum, diffnum, cancelnum, deliverStatus, restnum } = (await row())!;
    const { dataList: [line] = [] } = await send(saleOrderOps.lineList, { dwid });
    expect(line).toMatchObject({ recvnum, delivernum: recvnum, diffnum, cancelnum });
    expect(await openPerLine()).toEqual([diffnum]);
    expect(printed(owner, { pk })[0]?.sums).toEqual([['Total', '10', recvnum, diffnum]]);
    const found = await send(saleOrderOps.list, { jsonparam: { id: pk, flag: soughtAs[flag]! } });
    expect(found.dataList).toHaveLength(1);
    const [sent, open] = await totals();
    expect([sent - sentBefore, open - openBefore + 10]).toEqual([Number(recvnum), Number(diffnum)]);
    return [flag, recvnum, diffnum, cancelnum, deliverStatus, restnum];
  };
  // Delivers from the first line of a sales bill, skipping the warning up front so that more than
  // is owed can be sent.
  const sendGoods = (billId: string | undefined, num: number) =>
    send(saleDeliveryOps.deliverSales, {
      jsonParam: [{ dwId: dwid, details: [{ detId: book.get(billId).lines[0]!.id, num }] }],
      skipMsgIds: MORE_THAN_OWED,
    });

  const { pk: first } = await deliver([scarves(4)]);
  // `diffnum` counts what has not left, `restnum` what has not been billed. With 4 billed and none
  // sent they are 10 and 6.
  expect(await progress()).toEqual(['Not delivered', '0', '10', '0', DeliverStatus.partial, '6']);
  await sendGoods(first, 1);
  expect(await progress()).toEqual(['Partly delivered', '1', '9', '0', DeliverStatus.partial, '6']);
  const { pk: second } = await deliver([scarves(6)]);
  // All 10 are billed, but 9 have still to leave.
  expect(await progress()).toEqual(['Billed', '1', '9', '0', DeliverStatus.complete, '0']);
  // One more than was ordered.
  await sendGoods(second, 7);
  // Ends the 3 pieces of the first bill that were not sent. Received are 1 + 7 = 8, and with the 3
  // cancelled that makes 11, because one extra piece was sent; open stays at 0.
  await send(saleBillOps.finish, { pk: first });
  expect(await progress()).toEqual(['Finished', '8', '0', '3', DeliverStatus.complete, '0']);
});

test('an order keeps what has been delivered of it', async () => {
  const { send, pk, edit, deliver, openPerLine } = await order({ details: [scarves(5)] });
  const sale = await deliver([scarves(3)]);
  // 3 pieces are delivered, so the line cannot go down to 2. Raised to 8, it has 8 - 3 = 5 open.
  await expect(edit([scarves(2)])).rejects.toThrow('less than what has been delivered');
  await edit([scarves(8)]);
  expect(await openPerLine()).toEqual(['5']);

  await send(saleOrderOps.finish, { pk });
  // Even a finished order cannot be disabled while a sales bill draws on it; the message names
  // that bill.
  await expect(send(saleOrderOps.disable, { pk })).rejects.toThrow(sale.billno);
  await send(saleBillOps.disable, { pk: sale.pk });
  await send(saleOrderOps.disable, { pk });
  // The termination that finishing had made must not outlive the disabled order.
  expect((await send(owedGoodsOps.terminations, { salesOrderId: pk, flag: 0 })).dataList).toEqual([]);
});

test('a part of a line is terminated, and the termination revoked', async () => {
  const { send, pk, openPerLine } = await order({ details: [scarves(5)] });
  const detId = (await send(owedGoodsOps.orderProgress, { pk })).details[0]!.id;
  const terminate = (cancelNum: number) =>
    send(owedGoodsOps.terminateOrder, {
      mainId: pk,
      jsonparam: { partlyTerminalDetails: [{ detId, cancelNum }] },
    });
  await terminate(2);
  // After 2 of 5 are terminated, 3 are open, so 4 more are refused and nothing changes.
  await expect(terminate(4)).rejects.toThrow('still open');
  expect(await openPerLine()).toEqual(['3']);
  const { dataList } = await send(owedGoodsOps.terminations, { salesOrderId: pk, flag: 0 });
  await send(owedGoodsOps.revokeTerminations, { pk: dataList![0]!.id });
  expect(await openPerLine()).toEqual(['5']);
});

test('a pending order cannot be delivered, and only valid orders count as short of stock', async () => {
  // Flag 9 saves the order as pending. The large number makes it stand out from whatever else is
  // open for the style.
  const { send, pk, dwid, edit, loadByOrder, row } = await order({
    details: [scarves(9000)],
    invalidflag: 9,
  });
  const lacking = async () =>
    (await send(saleOrderOps.stockouts, { styleid: '10001', shopid: '1' })).dataList?.[0];
  expect((await send(saleOrderOps.pendingList, { jsonparam: { dwid } })).dataList).toMatchObject([
    { id: pk },
  ]);
  expect(await row()).toBeUndefined();
  // Less than 9000 in total shows that the pending order is not counted.
  expect(Number((await lacking())?.diffnum ?? 0)).toBeLessThan(9000);
  await expect(loadByOrder()).rejects.toThrow('pending');

  // An edit that does not ask for pending again makes the order valid, and its 9000 pieces now
  // count.
  await edit([scarves(9000)]);
  const { diffnum, invnum, lacknum } = (await lacking())!;
  expect(Number(diffnum)).toBeGreaterThanOrEqual(9000);
  expect(Number(lacknum)).toBe(Number(diffnum) - Number(invnum));
});

test('while sale and delivery are separate, sold goods are owed until a delivery takes them', async () => {
  const { send, dwid, sell, loadSale, figures } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk, billno } = await sell({ details: [scarves(6), scarves(2, 20), scarves(-1)] });
  // Only the returned scarf moves stock at once. The balance covers the whole bill: 60 + 40 - 10 =
  // 90.
  expect(await figures()).toEqual({ stock: 1, balance: '-90' });
  const owed = await send(owedGoodsOps.saleGroups, {
    pageSize: 1,
    jsonParam: { dwid, disType: OwedGrouping.style },
  });
  // Owed are 6 + 2 = 8 pieces of one style; the return does not lower that.
  expect(owed.data).toMatchObject({
    rows: [{ styleCode: 'S8001', restNum: '8' }],
    sum: { restNum: '8', restSpuNum: '1' },
  });

  const [line] = (await send(owedGoodsOps.saleLines, { jsonParam: { billId: pk } })).data!.rows;
  const deliver = (num: number) =>
    send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId: dwid, details: [{ ...line!, num }] }] });
  // The limit is per line: 7 is refused for the line of 6, although the bill owes 8.
  await expect(deliver(7)).rejects.toThrow('more than the 6');
  const [deliveryId] = (await deliver(4)).data!.rows;
  // Stock goes from 1 to -3, while the balance stays, as the sale was charged before.
  expect(await figures()).toEqual({ stock: -3, balance: '-90' });
  expect((await loadSale(pk)).restNum).toBe('4');
  await send(saleDeliveryOps.setWaybill, {
    pk: deliveryId!,
    jsonparam: { 'logis.billno': 'TD1', action: 'edit' },
  });
  expect(await send(saleDeliveryOps.load, { pk: deliveryId })).toMatchObject({
    salesBillNo: billno,
    totalnum: '4',
    logis_billno: 'TD1',
  });
  expect((await send(saleDeliveryOps.list, { jsonparam: { clientId: dwid } })).sumrow).toEqual({
    totalNum: '4',
    totalSum: '40',
  });

  // Takes the 4 undelivered pieces off the bill. What remains is 4 delivered less 1 returned, 3
  // pieces for 40 - 10 = 30.
  await send(saleBillOps.deleteOweAndReopen, { pk });
  expect(await loadSale(pk)).toMatchObject({ restNum: '0', totalnum: '3', totalsum: '30' });
  // The same operation disables a delivery by its id. Its 4 pieces return to stock, and the bill
  // keeps its amount.
  await send(saleBillOps.disable, { pk: deliveryId! });
  expect(await figures()).toEqual({ stock: 1, balance: '-30' });
});

test('the order analyses add up to the order list, however they are grouped and paged', async () => {
  const { send } = await openCounter();
  // Serves as the reference for shop 2. The analyses below use pages of one row, so equal sums
  // show that a sum row covers more than its page.
  const { sumrow: all } = await send(saleOrderOps.list, { invalidflag: 0, shopid: 2 });
  const byStyle = await send(saleOrderOps.analysisByStyle, {
    shopid: 2,
    pagesize: 1,
    sortField: 'restnumsum',
    sortfieldOrder: 1,
  });
  expect(byStyle.sumrow).toMatchObject({
    totalnumsum: all!.num,
    delivernumsum: all!.recvnum,
    restnumsum: all!.diffnum,
  });

  for (const groupType of Object.values(OrderGroup)) {
    const grouped = await send(saleOrderOps.analysisByGroup, { invid: 2, groupType, pagesize: 1 });
    expect(grouped.sumrow).toEqual(byStyle.sumrow);
  }

  const { id, restnumsum, restsum } = byStyle.dataList![0]!;
  // With nothing open, the comparisons below could pass on zeros alone.
  expect(Number(restnumsum)).toBeGreaterThan(0);
  for (const details of [saleOrderOps.styleAnalysisBySku, saleOrderOps.styleAnalysisByCustomer]) {
    expect((await send(details, { id, shopid: 2 })).sumrow).toMatchObject({ restnumsum, restsum });
  }

  // The same check for one clerk, across shops.
  const { sumrow: ofClerk } = await send(saleOrderOps.list, { invalidflag: 0, sellerid: 104 });
  const byCustomer = await send(saleOrderOps.staffAnalysis, {
    sellerid: 104,
    searchType: StaffDetailSearchType.customer,
  });
  expect(byCustomer.sumrow).toMatchObject({
    total: ofClerk!.num,
    sent: ofClerk!.recvnum,
    totalsum: ofClerk!.totalsum,
  });
});

test('delivering the open lines of an order makes a sales bill at its prices', async () => {
  const { send, pk, dwid, openPerLine, figures } = await order({ details: [scarves(5, 8)] });
  const [line] = (await send(owedGoodsOps.orderLines, { jsonParam: { billId: pk } })).data!.rows;
  // The order's line is named by `detId` from the progress row, not by the row's own id.
  await send(saleDeliveryOps.deliverOrders, {
    jsonParam: [
      { dwId: dwid, deliverInvId: '', billList: [{ id: pk, details: [{ id: line!.detId, deliverNum: 2 }] }] },
    ],
  });
  expect(await openPerLine()).toEqual(['3']);
  // The bill takes the order's price: 2 x 8 = 16.
  expect(await figures()).toEqual({ stock: -2, balance: '-16' });
});

test('a sale from an order takes the goods from the warehouse that the order names', async () => {
  const { book, deliver, figures } = await order({ invid: '3', details: [scarves(2)] });
  await deliver([scarves(2)]);
  // The counter's own stock stays at 0, because the goods leave from place 3.
  expect(await figures()).toEqual({ stock: 0, balance: '-20' });
  expect(book.movements.at(-1)).toMatchObject({ shopId: '3', styleId: '10001' });
});
