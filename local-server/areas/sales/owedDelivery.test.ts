/*
 * Follows owed goods from the sale to their end: set aside, picked, delivered, corrected, ended or
 * credited. Each test opens its own counter, sells or orders, looks up the id of a line and sends
 * requests with it, then compares what is still owed with the stock and the customer's balance.
 * Most tests switch on separate delivery, where a sale leaves the stock alone and the delivery
 * moves it; the one about orders runs without that setting. Steps within a test build on each
 * other, so their order matters to the expected numbers.
 */
import { DeliverType } from '@client/contract/DeliverType';
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { pickingBillOps } from '@client/contract/pickingBills';
import { saleBillOps } from '@client/contract/saleBills';
import { MORE_THAN_OWED, saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { specialGoods } from '../../seed/specialGoods';
import { charge, salesCounters, scarves } from './testSales';

const openCounter = salesCounters();

test('goods are set aside, delivered from the list, and removed from it', async () => {
  const { send, dwid, sell, figures, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk } = await sell({ details: [scarves(8)] });
  const bills = async () => (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!;
  const owed = async () => {
    const [bill] = (await bills()).rows;
    // Once the bill has left the list, both values are undefined, which the end of this test
    // relies on.
    return [bill?.owingNum, bill?.spuDetails[0]?.skus[0]?.disNum];
  };
  const detId = (await bills()).rows[0]!.spuDetails[0]!.skus[0]!.id;
  // The second argument names the warning that the user has confirmed. Without it, a delivery that
  // needs confirmation is rejected.
  const deliver = (num: number, skipMsgIds?: string) =>
    send(saleDeliveryOps.deliverSales, {
      jsonParam: [{ dwId: dwid, details: [{ detId, num }] }],
      skipMsgIds,
    });
  const waiting = async () => (await send(waitDeliverOps.saleList, { jsonParam: { dwId: dwid } })).data!.rows;

  await deliver(2);
  // The second number replaces the first, so 3 pieces are set aside and not 8. The requests must
  // run one after the other for that.
  for (const disNum of [5, 3]) await send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum }] });
  // Of 8 pieces 2 are delivered, which leaves 6 owed and the stock at -2. Setting goods aside
  // moves no stock.
  expect([await owed(), (await figures()).stock]).toEqual([['6', '3'], -2]);
  const [group] = await waiting();
  expect(group).toMatchObject({ dwId: dwid, detailList: [{ detId, disNum: '3', restNum: '6' }] });

  // The list gives the number set aside as disNum, but a delivery reads num.
  const details = group!.detailList!.map((line) => ({ ...line, num: line.disNum }));
  await send(saleDeliveryOps.deliverSales, {
    jsonParam: [{ dwId: dwid, deliverInvId: group!.deliverInvId, details }],
  });
  // Delivering the 3 pieces uses up what was set aside: 6 - 3 = 3 are still owed, and the stock
  // goes from -2 to -5.
  expect([await owed(), await waiting(), (await figures()).stock]).toEqual([['3', '0'], [], -5]);

  await send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum: 1 }] });
  await send(waitDeliverOps.removeSaleLines, { detIds: detId });
  // Removing the goods from the list releases them without delivering, so the 3 owed pieces stay.
  expect(await owed()).toEqual(['3', '0']);

  await expect(deliver(4)).rejects.toMatchObject({ enableSkip: 1, msgId: MORE_THAN_OWED });
  await deliver(4, MORE_THAN_OWED);
  // The confirmed delivery sends 4 where 3 were owed. The bill leaves the list, and the stock
  // falls by all 4, from -5 to -9.
  expect([await owed(), (await figures()).stock]).toEqual([[undefined, undefined], -9]);
  // Confirming helps only while something is owed; with nothing left, the same id no longer gets
  // the delivery through.
  await expect(deliver(1, MORE_THAN_OWED)).rejects.toThrow('Nothing is left');
  // In all 2 + 3 + 4 = 9 pieces went out, yet the bill keeps the 8 that were sold.
  expect(book.get(pk).totalNum).toBe('8');
});

test('goods that are being picked are delivered from the shop only after a warning, unlike those set aside', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk } = await sell({ details: [scarves(8)] });
  const detId = book.get(pk).lines[0]!.id;
  // With 3 of the 8 pieces on a picking list, 5 can be delivered without a warning.
  const items = [{ orderId: pk!, orderDetId: detId, planNum: 3 }];
  await send(pickingBillOps.create, { jsonParam: { rows: [{ items }] } });
  await send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum: 5 }] });
  const deliver = (num: number, skipMsgIds?: string) =>
    send(saleDeliveryOps.deliverSales, {
      jsonParam: [{ dwId: dwid, details: [{ detId, num }] }],
      skipMsgIds,
    });
  // 6 is within the 8 owed but above the 5 that are not being picked.
  await expect(deliver(6)).rejects.toMatchObject({ enableSkip: 1, msgId: MORE_THAN_OWED });
  // This passes although 5 pieces are set aside, so only the picking list holds goods back.
  await deliver(4);
  // Now 4 are owed and 3 of them are being picked, which leaves 1 free and makes 2 too many.
  await expect(deliver(2)).rejects.toThrow('has 4 still to deliver. Of these, 3 are on a picking list');
  await deliver(2, MORE_THAN_OWED);
});

test('who delivers a line that a colleague has delivered is told which goods are meant', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  // Two lines of the same style in different sizes, so the message has to say which goods it
  // means.
  const { pk, billno } = await sell({ details: [scarves(8), scarves(5, 10, { mat_propdres_sizeid: '2' })] });
  const detId = book.get(pk).lines[1]!.id;
  const deliver = () =>
    send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId: dwid, details: [{ detId, num: 5 }] }] });
  await deliver();
  const goods = /Nothing of S8001 .* is left to deliver on/;
  await expect(deliver()).rejects.toThrow(goods);
  await expect(deliver()).rejects.toThrow(`on ${billno}.`);
  // Ending a piece of a line with nothing left must fail with the same words as delivering it.
  const ended = { partlyTerminalDetails: [{ detId, cancelNum: 1 }] };
  await expect(send(owedGoodsOps.terminateSale, { mainId: pk!, jsonparam: ended })).rejects.toThrow(goods);
});

test('one question names every reason to confirm a delivery', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk } = await sell({ details: [scarves(8), scarves(5, 10, { mat_propdres_sizeid: '2' })] });
  // The first line will be exceeded, 9 against 8, and the second is wholly on a picking list, so
  // each gives a reason of its own.
  const [owed, picked] = book.get(pk).lines.map(({ id }) => id);
  const items = [{ orderId: pk!, orderDetId: picked!, planNum: 5 }];
  await send(pickingBillOps.create, { jsonParam: { rows: [{ items }] } });
  const details = [
    { detId: owed!, num: 9 },
    { detId: picked!, num: 5 },
  ];
  // Both reasons must stand in one message, on separate lines; otherwise the user would confirm
  // one only to meet the next.
  await expect(send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId: dwid, details }] })).rejects.toThrow(
    /9 pieces are more than the 8 .*\n.* 5 are on a picking list/,
  );
});

test('who is too late to deliver, end or set aside goods reads who was faster', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk, billno } = await sell({ details: [scarves(3)] });
  const detId = book.get(pk).lines[0]!.id;
  const deliver = (num: number) =>
    send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId: dwid, details: [{ detId, num }] }] });
  const setAside = (disNum: number) => send(waitDeliverOps.addSaleLines, { jsonParam: [{ detId, disNum }] });
  const end = () =>
    send(owedGoodsOps.terminateSale, {
      mainId: pk,
      jsonparam: { partlyTerminalDetails: [{ detId, cancelNum: 3 }] },
    });
  // The note on the earlier delivery follows the actual reason on a new line, hence the leading
  // line break.
  const faster = new RegExp(`\nDelivery .* has been saved for ${billno} meanwhile, by `);
  // This leaves 1 of 3 pieces, so setting aside 3 or ending 3 is now too much.
  await deliver(2);
  await expect(setAside(3)).rejects.toThrow(faster);
  await expect(end()).rejects.toThrow(faster);
  await setAside(1);
  await deliver(1);
  // The bill is saved once more after the deliveries. The messages below must still name the
  // delivery and not this edit.
  await sell({ action: 'edit', pk, cash: 5, payFavor: 0 });
  await expect(deliver(1)).rejects.toThrow(faster);
  await expect(end()).rejects.toThrow(faster);
});

test('a delivery takes the SKU that is sent from the delivering shop', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  await sell({ details: [scarves(2)] });
  const [bill] = (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!.rows;
  const detId = bill!.spuDetails[0]!.skus[0]!.id;
  // Both entries refer to the same sold line: the first sends colour 2 in its place, the second
  // delivers nothing of it.
  const details = [
    { detId, colorId: '2', sizeId: '1', num: 2 },
    { detId, num: 0 },
  ];
  await send(saleDeliveryOps.deliverSales, { jsonParam: [{ dwId: dwid, deliverInvId: '2', details }] });
  // The entry with 0 pieces leaves no line on the delivery.
  expect(book.bills().at(-1)!.lines).toMatchObject([{ colorId: '2', sizeId: '1', num: '2' }]);
  expect(book.movements.at(-1)).toMatchObject({ shopId: '2', colorId: '2', num: '-2' });
  // The other colour still settles the sold line, so nothing is owed any more.
  expect((await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!.rows).toEqual([]);
});

test('a bill that a colleague has locked is neither delivered nor unlocked', async () => {
  const { send, dwid, sell, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk = '' } = await sell({ details: [scarves(2)] });
  const row = async () => (await send(owedGoodsOps.bills, { jsonParam: { billIds: [pk] } })).data!.rows[0]!;
  const jsonParam = { billId: pk };
  expect((await send(owedGoodsOps.lock, { jsonParam })).data).toEqual({});
  expect(await row()).toMatchObject({ lockFlag: 1, lockInvDisOpId: '101' });
  expect((await send(owedGoodsOps.unlock, { jsonParam })).data).toEqual({});

  // The request can lock only in the user's own name, so the colleague's lock is written straight
  // into the book.
  book.mark(pk, { lockedBy: '103' });
  // Unlocking reports the lock as data, whereas the delivery below is rejected.
  expect((await send(owedGoodsOps.unlock, { jsonParam })).data?.lockedMsg).toContain('has locked');
  const detId = (await row()).spuDetails[0]!.skus[0]!.id;
  const delivery = send(saleDeliveryOps.deliverSales, {
    jsonParam: [{ dwId: dwid, details: [{ detId, num: 1 }] }],
  });
  await expect(delivery).rejects.toThrow('has locked');
});

test('orders are delivered with their charges once, and from the wait-deliver list', async () => {
  // Without the setting for separate delivery, the goods are owed on orders.
  const { send, set, dwid, figures } = await openCounter();
  const freight = set.table(specialGoods).all()[0]!.id;
  const { pk = '' } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, details: [scarves(5), charge(freight, 1, 20)] },
  });
  const order = async () => (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!.rows[0]!;
  const first = await order();
  // Goods come before charges in the list, so the first id is the scarves and the second the
  // freight.
  const [goods, charges] = first.spuDetails.map(({ skus }) => skus[0]!.id);
  expect(first.spuDetails.map(({ special }) => special)).toEqual([0, 1]);
  const deliver = (ver: number, details: { id: string; deliverNum: number }[]) =>
    send(saleDeliveryOps.deliverOrders, {
      jsonParam: [{ dwId: dwid, billList: [{ id: pk, ver, details }] }],
    });
  // A version other than the one last read is refused, before anything is delivered.
  await expect(deliver(first.ver + 1, [{ id: goods!, deliverNum: 2 }])).rejects.toThrow('changed meanwhile');
  const { data } = await deliver(first.ver, [
    { id: goods!, deliverNum: 2 },
    { id: charges!, deliverNum: 0 },
  ]);
  // Two scarves at 10 plus the freight of 20 make 40: the first sales bill takes the charge over
  // even though 0 of it was sent.
  expect((await send(saleBillOps.load, { jsonparam: { pk: data!.rows[0]!.billId } })).totalsum).toBe('40');
  // Only the scarves remain, since the charge is no longer open.
  expect((await order()).spuDetails).toHaveLength(1);

  const sku = { styleId: '10001', colorId: '1', sizeId: '1' };
  await send(waitDeliverOps.addOrderLines, {
    jsonParam: { skuDets: [{ ...sku, disNum: 3, detIds: goods!, mainVer: first.ver }] },
  });
  const total = async (deliverType?: DeliverType) =>
    Number((await send(waitDeliverOps.total, { jsonParam: { deliverType } })).data!.disNum);
  // Without a type the total follows the company's setting and counts the orders, where 3 pieces
  // wait. Sales bills have none.
  expect([await total(), await total(DeliverType.Sale)]).toEqual([3, 0]);
  const waiting = async () =>
    (await send(waitDeliverOps.orderList, { jsonParam: { dwId: dwid } })).data!.rows;
  await send(waitDeliverOps.sellOrders, { jsonParam: { mainList: await waiting() } });
  // The stock falls by 2 and then 3 pieces. The balance is 5 scarves at 10 plus the freight once,
  // 70 in all.
  expect([await waiting(), await figures()]).toEqual([[], { stock: -5, balance: '-70' }]);
});

test('a corrected delivery returns goods to the stock, which are owed again, and never sends more than is owed', async () => {
  const { send, dwid, sell, figures } = await openCounter({ sales_deliver_separate_mode: '1' });
  await sell({ details: [scarves(5)] });
  const owed = async () => (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!.rows[0];
  const detId = (await owed())!.spuDetails[0]!.skus[0]!.id;
  const { data } = await send(saleDeliveryOps.deliverSales, {
    jsonParam: [{ dwId: dwid, details: [{ detId, num: 3 }] }],
  });
  const pk = data!.rows[0]!;
  const { details = [] } = await send(saleDeliveryOps.load, { pk });
  // Each correction starts from the lines as first loaded, with 3 pieces, and overrides only the
  // fields given.
  const correct = (changes: object) =>
    send(saleDeliveryOps.update, {
      jsonParam: { pk, details: details.map((line) => ({ ...line, ...changes })) },
    });

  await correct({ num: 2, rem: 'One was torn' });
  // Going from 3 to 2 pieces brings one back: the stock rises from -3 to -2, and 5 - 2 = 3 are
  // owed.
  expect([(await owed())!.owingNum, (await figures()).stock]).toEqual(['3', -2]);
  expect((await send(saleDeliveryOps.load, { pk })).details).toMatchObject([
    { num: '2', rem: 'One was torn', stylecode: expect.any(String) },
  ]);
  // The delivery holds 2 and 3 are still open, so it can grow to 5 but not to 6.
  await expect(correct({ num: 6 })).rejects.toThrow('Only 3 more can be delivered.');
  await expect(correct({ num: -1 })).rejects.toThrow('cannot be below 0');
  await expect(send(saleDeliveryOps.update, { jsonParam: { pk, details: [] } })).rejects.toThrow(
    'Void it instead',
  );
});

test('a sales bill that takes back owed goods ends them without moving the stock, and never more than is owed', async () => {
  const { send, dwid, sell, figures, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk } = await sell({ details: [scarves(5)] });
  // Despite its name, this holds the id of the sold line and not of the bill.
  const billid = book.get(pk).lines[0]!.id;
  const owedNow = async () =>
    (await send(owedGoodsOps.bills, { jsonParam: { dwId: dwid } })).data!.rows.map(
      ({ owingNum }) => owingNum,
    );
  const takeBack = (num: number) => sell({ details: [scarves(num, 10, { capability: '4', billid })] });

  await expect(takeBack(-6)).rejects.toThrow();
  const { pk: change } = await takeBack(-2);
  // Taking back 2 of 5 leaves 3 owed. The balance goes from -50 to -30, and the stock stays at 0
  // because the goods never left.
  expect([await owedNow(), await figures()]).toEqual([['3'], { stock: 0, balance: '-30' }]);
  const saved = await send(saleBillOps.load, { jsonparam: { pk: change } });
  // Saving the bill again must not count its own 2 pieces twice, or the next step could not take
  // back the remaining 3.
  await sell({ ...saved, action: 'edit', pk: change, remark: 'By phone' });
  await takeBack(-3);
  expect([await owedNow(), await figures()]).toEqual([[], { stock: 0, balance: '0' }]);
  await send(saleBillOps.disable, { pk: change });
  // Voiding the first of the two bills makes its 2 pieces owed again, while the other 3 stay
  // ended.
  expect(await owedNow()).toEqual(['2']);
});

test('owed goods are credited once: neither bill can be edited to credit them again', async () => {
  const { send, sell, loadSale, figures, book } = await openCounter({ sales_deliver_separate_mode: '1' });
  const { pk } = await sell({ details: [scarves(8)] });
  const billid = book.get(pk).lines[0]!.id;
  const jsonparam = { partlyTerminalDetails: [{ detId: billid, cancelNum: 1 }] };
  await send(owedGoodsOps.terminateSale, { mainId: pk, jsonparam });
  // Of 8 pieces 1 is now ended and 5 are credited, which leaves 2 open.
  const credit = await sell({ details: [scarves(-5, 10, { capability: '4', billid })] });
  const edit = async (billId: string, num: number) => {
    const bill = await loadSale(billId);
    const details = bill.details.map((line) => ({ ...line, num, total: num * 10 }));
    return sell({ ...bill, action: 'edit', details, totalsum: num * 10 });
  };

  // A sale of 4 would be less than the 5 pieces already credited.
  await expect(edit(pk, 4)).rejects.toThrow('credited');
  // The credit can use its own 5 and the 2 still open, so 7 is the limit and 8 is refused.
  await expect(edit(credit.pk, -8)).rejects.toThrow('within what is still open');
  // 80 sold less 50 credited. The ended piece brought no money back.
  expect((await figures()).balance).toBe('-30');
  // The ended piece and the two that are still owed were not credited.
  await edit(pk, 5);
  expect((await figures()).balance).toBe('0');
  await edit(credit.pk, -4);
  // The sale now stands at 50 and the credit at 40, which leaves 10 to pay.
  expect((await figures()).balance).toBe('-10');
});
