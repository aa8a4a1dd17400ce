/*
 * Drives picking from end to end against one local test service: goods come in, an order or bill
 * is entered, pieces are planned, picked and sent, and the bill is sometimes edited or voided
 * again. Requests go through `send`, while steps such as finishing a picking are done directly on
 * `book`. The checks then compare stock by location, the progress of the order line and the
 * answers. Service, account set and book are shared, so stock, parameters and rights that one test
 * leaves behind are there for the next, and the order of the tests matters.
 */
import { ServerBillType } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { logisticsOps } from '@client/contract/logistics';
import { waitingOrderOps } from '@client/contract/ordersToPick';
import { permissionMap } from '@client/contract/permissions';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import { printOps } from '@client/contract/printing';
import { RoleTree } from '@client/contract/roles';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { PickingBillFlag, PickingBillType, VerifyFlag } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { heldNum, pickingBillKind } from '../../book/kinds/pickingBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { putAwayKind } from '../../book/kinds/putAway';
import { pricedLine } from '../../book/lines';
import { goodsBeingPicked } from '../../book/picking/goodsBeingPicked';
import { finishPicking } from '../../book/picking/pickGoods';
import { trackedLines } from '../../book/progress';
import { locationStockOf } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import { sumOf } from '../../core/numbers';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { postRights, posts } from '../../seed/organisation';
import { WAREHOUSE } from '../../seed/params';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { printerConfigs } from '../printing/printerConfigs';
import { charge } from '../sales/testSales';

/**
 * Bills hold the ids of these shelves while answers show their names: 13 reads A-01 and 14 reads
 * A-02 in the checks below.
 */
const SHELF = '13';
const OTHER_SHELF = '14';
const by = { operatorId: '106' };

let service: TestService;
/**
 * `set` and `book` are the state that the service itself answers from, so a change made here shows
 * in the next answer.
 */
let set: AccountSet;
let book: Book;
let customers = 0;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  // Happens once, before the first test. Nothing clears the book between tests, so each builds on
  // the bills of those before it.
  emptyBookOf(set);
  book = bookOf(set);
});
afterAll(() => service.stop());

/** Four pieces on one shelf, three on another and five on none, and a customer who wants some of them. */
async function stockUp(sizeId: string) {
  // Stock of the same size adds up over the calls. A test that checks exact stock must therefore
  // be the first to use its size, as those with sizes 1, 7 and 2 are; a new one that takes such a
  // size earlier would break them.
  const sku = { styleId: '10001', colorId: '1', sizeId };
  const received = (num: string, wmsLocatId: string) => ({
    ...pricedLine(sku, { num, price: '6', cost: '6' }),
    extra: { wmsLocatId },
  });
  const lines = [received('4', SHELF), received('3', OTHER_SHELF), received('5', '-1')];
  book.post(purchaseKind, { shopId: WAREHOUSE, lines }, by);
  // The counter gives each customer a name of its own, so that filters by customer find the bills
  // of one test only.
  const { pk: dwid } = await send(customerOps.save, {
    jsonparam: { nameshort: `Test Boutique ${++customers}` },
  });
  // Lines cost 10 a piece, which the expected totals rely on. Only colour 1 is received above, so
  // a line of another colour has no stock from here.
  const line = (num: number, mat_propdres_colorid = '1') => ({
    ...{ mat_propdres_styleid: '10001', mat_propdres_colorid, mat_propdres_sizeid: sizeId },
    ...{ num, price: 10 },
  });
  return {
    dwid: String(dwid),
    line,
    details: (num: number) => [line(num)],
    // Quantities come as text, one per location: the first shelf, the second shelf, then the
    // pieces on no shelf. Untouched stock reads 4, 3, 5.
    stock: () => locationStockOf(book, { shopId: WAREHOUSE, ...sku }).map(({ num }) => num),
    pick: (orderId: string, planNum: number, more = {}) => {
      // Looks the line up at each call, so the id is right even after the order was edited. It is
      // the first line that gets picked, so goods have to come before charges in the details.
      const { id: orderDetId } = book.get(orderId).lines[0]!;
      const rows = [{ items: [{ orderId, orderDetId, planNum }] }];
      return send(pickingBillOps.create, { jsonParam: { rows, ...more } });
    },
    progress: (orderId: string) => {
      // Looks at the first line alone. `open` is what has not been sent yet and still includes the
      // `reserved` pieces that are being picked.
      const { delivered, open, reserved } = trackedLines(book)(book.get(orderId))[0]!;
      return { delivered, open, reserved };
    },
  };
}

test('an order is reserved while it is picked, and sent from the shelves with a sales bill', async () => {
  const { dwid, details, stock, pick, progress } = await stockUp('1');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(10) },
  });
  // Nothing is planned yet, so all 10 pieces are open and 11 is one too many.
  await expect(pick(pk, 11)).rejects.toThrow('within what is open (10)');
  const { pickBillIds: id } = (await pick(pk, 6, { assignStaffId: '110' })).data!;
  expect(progress(pk)).toEqual({ delivered: '0', open: '10', reserved: '6' });
  // Of the 10 pieces 6 are reserved, which leaves 4 to plan even though `open` still says 10.
  await expect(pick(pk, 5)).rejects.toThrow('within what is open (4)');
  const { pickBillIds: restId } = (await pick(pk, 4)).data!;
  // With 6 and 4 planned the line is used up, and the refusal has another wording than for a
  // quantity that is merely too high.
  await expect(pick(pk, 4)).rejects.toThrow('are being picked already');
  // Frees the second bill's 4 pieces, so that from here on only the bill of 6 holds goods of the
  // order.
  await send(pickingTaskOps.cancel, { jsonParam: { pickingBillId: restId } });
  await expect(send(saleOrderOps.disable, { pk })).rejects.toThrow('Void it first');
  // The bill is planned but nothing has been picked on it, so there is nothing that could leave.
  await expect(send(pickingDeliveryOps.confirm, { pickingBillId: id })).rejects.toThrow('no goods to send');

  const bill = book.get(id);
  // The plan took 4 from the first shelf and 2 from the second. One piece of the second is not
  // found, so 5 of 6 are picked.
  finishPicking(book, bill, by, [
    { lineId: bill.lines[0]!.id, num: '4' },
    { lineId: bill.lines[1]!.id, num: '1' },
  ]);
  // Reservation follows what was picked once picking is finished: it drops from 6 to 5, and the
  // missing piece can be planned again.
  expect(progress(pk).reserved).toBe('5');
  const { data: picked } = await send(pickingBillOps.detail, { id });
  expect(picked).toMatchObject({
    flag: PickingBillFlag.Picked,
    assignStaffName: 'Liam Shaw',
    totalActualNum: 5,
  });
  expect(
    picked!.details.map(({ locatNames, planNum, actualNum }) => [locatNames, planNum, actualNum]),
  ).toEqual([
    ['A-01', 4, 4],
    ['A-02', 2, 1],
  ]);

  // Confirming a picking bill of an order makes a sales bill and answers with its id. It charges
  // the 5 picked pieces, 5 × 10 = 50, not the 6 planned.
  const { val: saleId } = (await send(pickingDeliveryOps.confirm, { pickingBillId: id })).data!;
  expect(await send(saleBillOps.load, { jsonparam: { pk: saleId } })).toMatchObject({ dwid, totalsum: '50' });
  // The shelves go from 4 and 3 to 0 and 2. The 5 pieces on no shelf are untouched, as the plan
  // never used them.
  expect(stock()).toEqual(['0', '2', '5']);
  expect(progress(pk)).toEqual({ delivered: '5', open: '5', reserved: '0' });

  const { data: sent } = await send(pickingDeliveryOps.detail, { billId: saleId });
  // The check here comes after sending, so it names the line of the delivery and the sales bill
  // along with the picking bill.
  const check = { detId: sent!.details[0]!.detId, verifyNum: 5 };
  await send(pickingDeliveryOps.verify, {
    jsonParam: { pickingBillId: id, billId: saleId, details: [check] },
  });
  const filter = { targetInvId: WAREHOUSE, customerIds: dwid, verifyFlag: VerifyFlag.verified };
  expect((await send(pickingDeliveryOps.list, { jsonParam: filter })).data).toMatchObject({
    count: 1,
    rows: [{ billId: saleId, pickingBillId: id, invdisopStaffName: 'George Carter' }],
  });

  // Voiding the sales bill puts the pieces back on their shelves and the picking bill back to
  // picked. Its 5 pieces are reserved again, so it could be sent a second time.
  await send(saleBillOps.disable, { pk: saleId });
  expect(stock()).toEqual(['4', '3', '5']);
  expect(progress(pk)).toEqual({ delivered: '0', open: '10', reserved: '5' });
  expect((await send(pickingBillOps.detail, { id })).data).toMatchObject({ flag: PickingBillFlag.Picked });

  // Once the order is finished, that second sending is refused, although the picked goods are
  // still there.
  await send(saleOrderOps.finish, { pk });
  await expect(send(pickingDeliveryOps.confirm, { pickingBillId: id })).rejects.toThrow(
    'otherwise or finished',
  );
});

test('a delivery charges what the order says when the goods leave, and its other charges once', async () => {
  const { dwid, details, pick } = await stockUp('6');
  // The order starts at 4 × 10 + 15 - 5 = 50, one charge being added and the other taken off.
  const charges = [charge('901', 1, 15), charge('904', -1, 5)];
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: {
      action: 'add',
      clientid: dwid,
      sellerid: '110',
      invid: WAREHOUSE,
      details: [...details(4), ...charges],
    },
  });
  const deliver = async (num: number) => {
    // Planned before the price changes below, so the test shows that the bill takes its price from
    // the order at sending and not at planning.
    const { pickBillIds: id } = (await pick(pk, num)).data!;
    const order = await send(saleOrderOps.load, { jsonparam: { pk } });
    // Drops the charge rows that the loaded order already has, because the edit puts `charges` in
    // again and they would otherwise count twice.
    const goods = order.details.filter(({ flag }) => flag !== '2');
    const cheaper = goods.map((line) => ({ ...line, price: 7.5, realprice: 7.5, total: 30 }));
    // The new total has to fit the lines: 4 × 7.5 = 30 for the goods, plus 15, less 5, makes 40.
    await send(saleOrderOps.save, {
      jsonparam: { ...order, action: 'edit', totalsum: 40, details: [...cheaper, ...charges] },
    });
    finishPicking(book, book.get(id), by);
    const { val } = (await send(pickingDeliveryOps.confirm, { pickingBillId: id })).data!;
    return send(saleBillOps.load, { jsonparam: { pk: val } });
  };
  // 3 × 7.5 = 22.5, plus 15, less 5, makes 32.5. The second delivery has the goods alone, 1 × 7.5,
  // as the charges went out with the first.
  expect(await deliver(3)).toMatchObject({ totalsum: '32.5', deliver: '110', billid: pk });
  expect(await deliver(1)).toMatchObject({ totalsum: '7.5' });
  // The customer owes both deliveries, 32.5 + 7.5 = 40, which shows as a negative balance.
  expect((await send(customerOps.balanceAndScore, { dwid })).balance).toBe('-40');
});

test('what the shop takes off a sent bill is free to be picked again', async () => {
  const { dwid, line, stock, progress } = await stockUp('7');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: [line(4), line(2, '2')] },
  });
  const { id: otherId } = book.get(pk).lines[1]!;
  const otherItem = { orderId: pk, orderDetId: otherId, planNum: 2 };
  // Both lines go into one picking bill: 4 pieces of colour 1 first, then 2 of colour 2. The copy
  // only swaps the line id and the quantity.
  const items = [{ ...otherItem, orderDetId: book.get(pk).lines[0]!.id, planNum: 4 }, otherItem];
  const { pickBillIds: id } = (await send(pickingBillOps.create, { jsonParam: { rows: [{ items }] } })).data!;
  finishPicking(book, book.get(id), by);
  const { val } = (await send(pickingDeliveryOps.confirm, { pickingBillId: id })).data!;

  const sale = await send(saleBillOps.load, { jsonparam: { pk: val } });
  // Removes the row of colour 1 altogether and lowers colour 2 from 2 pieces to 1, so both ways of
  // taking goods off are covered.
  const kept = sale.details.slice(1).map((one) => ({ ...one, num: 1, total: 10 }));
  await send(saleBillOps.save, { jsonparam: { ...sale, action: 'edit', totalsum: 10, details: kept } });
  // `stock` counts colour 1 only, and all 4 of its pieces are back on the shelf.
  expect(stock()).toEqual(['4', '3', '5']);
  expect(goodsBeingPicked(book).filter(({ sizeId }) => sizeId === '7')).toEqual([]);
  // The 4 pieces are open without being reserved, so another picking bill may take them.
  expect(progress(pk)).toEqual({ delivered: '0', open: '4', reserved: '0' });

  // They stay free when the bill is voided, since others may have got them meanwhile.
  await send(saleBillOps.disable, { pk: val });
  expect(progress(pk)).toEqual({ delivered: '0', open: '4', reserved: '0' });
  const { val: againId } = (await send(pickingDeliveryOps.confirm, { pickingBillId: id })).data!;
  // Sending the same picking bill again brings only the one piece that the edited bill had kept,
  // not the 6 pieces first picked.
  expect(book.get(againId).lines.map(({ colorId, num }) => [colorId, num])).toEqual([['2', '1']]);
  expect(stock()).toEqual(['4', '3', '5']);
});

test('a bill that sent the goods of two orders stays linked to both when the shop edits it', async () => {
  const { dwid, details, pick, progress } = await stockUp('7');
  const orders: string[] = [];
  const ids: string[] = [];
  // The freight differs per order, so the total below shows whether both charges arrived.
  for (const freight of [15, 20]) {
    const { pk } = await send(saleOrderOps.save, {
      jsonparam: {
        ...{ action: 'add', clientid: dwid, invid: WAREHOUSE },
        details: [...details(3), charge('901', 1, freight)],
      },
    });
    orders.push(pk);
    ids.push((await pick(pk, 2)).data!.pickBillIds);
  }
  // Ids joined in a single entry form one group, so the two picking bills become one merged bill
  // with one sales bill.
  const { data } = await send(pickingBillOps.mergeAndDeliver, {
    jsonParam: { pickBillIdsList: [ids.join()] },
  });
  const saleId = data!.outBillIds[0]!;
  const sale = await send(saleBillOps.load, { jsonparam: { pk: saleId } });
  // 2 × 10 from each order plus freight of 15 and 20 makes 75.
  expect(sale.totalsum).toBe('75');
  // Saves the bill as it was loaded. Each line must still lead to its own order afterwards, or the
  // progress of one of them would change.
  await send(saleBillOps.save, { jsonparam: { ...sale, action: 'edit' } });
  expect(orders.map(progress)).toEqual(orders.map(() => ({ delivered: '2', open: '1', reserved: '0' })));
  for (const pk of orders) {
    const { pickBillIds: rest } = (await pick(pk, 1)).data!;
    finishPicking(book, book.get(rest), by);
    const { val } = (await send(pickingDeliveryOps.confirm, { pickingBillId: rest })).data!;
    // The last piece costs 10 without freight, which shows that each order still knows its charge
    // as billed.
    expect(book.get(val).total).toBe('10');
  }
});

test('goods that a put-away under approval takes from a location are picked elsewhere', async () => {
  const { dwid, details, pick } = await stockUp('3');
  const sku = { styleId: '10001', colorId: '1', sizeId: '3' };
  const moved = {
    ...pricedLine(sku, { num: '3', price: '6', cost: '6' }),
    extra: { offLocatId: SHELF, onLocatId: OTHER_SHELF },
  };
  // The pending move claims 3 of the 4 pieces on the first shelf although they have not left it,
  // so only 1 can be planned there.
  book.post(putAwayKind, { shopId: WAREHOUSE, lines: [moved], isPending: true }, by);
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(4) },
  });
  const { pickBillIds } = (await pick(pk, 4)).data!;
  const planned = book.get(pickBillIds).lines.map(({ num, extra }) => [extra['wmsLocatId'], num]);
  // 1 from the first shelf and 3 from the second make up the 4 ordered.
  expect(planned).toEqual([
    [SHELF, '1'],
    [OTHER_SHELF, '3'],
  ]);
});

test('picking bills of owed goods are merged, separated, and sent with one delivery', async () => {
  const { dwid, details, stock, pick, progress } = await stockUp('2');
  // With this setting the goods of a sales bill are still open after saving and can be picked from
  // the bill itself. Nothing sets it back, so it also holds for the tests below.
  set.params.set('sales_deliver_separate_mode', '1');
  const { pk } = await send(saleBillOps.save, {
    jsonparam: { action: 'add', dwid, invid: WAREHOUSE, details: details(8) },
  });
  const ids: string[] = [];
  for (const num of [2, 3]) ids.push((await pick(pk, num)).data!.pickBillIds);
  const merge = async () =>
    (await send(pickingBillOps.merge, { jsonParam: { pickBillIdsList: ids } })).data!.val;
  // `ids` has one id per entry here, which counts as one group just like the joined form used
  // further down.
  const first = await merge();
  // The merged bill holds the goods in place of its parts. If both counted, 2 + 3 pieces would
  // show as 10.
  expect(progress(pk).reserved).toBe('5');
  // Bills that are part of a merged bill cannot be merged once more until that merge is cancelled.
  await expect(merge()).rejects.toThrow('can be merged');
  await send(pickingDeliveryOps.cancelMerge, { jsonParam: { pickingBillId: first } });
  expect(progress(pk).reserved).toBe('5');

  const { data } = await send(pickingBillOps.mergeAndDeliver, {
    jsonParam: { pickBillIdsList: [ids.join()] },
  });
  // The sales bill exists already, so sending makes a delivery for it instead of a second sales
  // bill.
  expect(book.get(data!.outBillIds[0]).kind.type).toBe(ServerBillType.saleDelivery);
  // The parts stay readable by their own ids and point to the bill that the merged one was sent
  // with.
  expect((await send(pickingBillOps.detail, { id: ids[0]! })).data).toMatchObject({
    mergedFlag: 1,
    finalOutBillId: data!.outBillIds[0],
  });
  const scanned = await send(pickingDeliveryOps.scanMergeBox, { mId: data!.mergeBillIds[0]! });
  expect(scanned.billId).toBe(data!.outBillIds[0]);
  // 5 of the 8 pieces are sent: 4 from the first shelf and 1 from the second, which leaves 0 and 2
  // there.
  expect(progress(pk)).toEqual({ delivered: '5', open: '3', reserved: '0' });
  expect(stock()).toEqual(['0', '2', '5']);
});

// Picked quantities reach the merged bill from its parts in the first case and are entered on the
// merged bill in the second. Both must give the same result.
test.each([
  ['picked', true],
  ['still to be picked', false],
])(
  'bills that were merged when %s hold only what was sent, after its bill was voided',
  async (_, arePicked) => {
    const { dwid, details, pick, progress } = await stockUp('4');
    const { pk } = await send(saleOrderOps.save, {
      jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(5) },
    });
    const ids: string[] = [];
    for (const num of [2, 3]) ids.push((await pick(pk, num)).data!.pickBillIds);
    const finish = (id: string) => finishPicking(book, book.get(id), by);
    if (arePicked) ids.forEach(finish);
    const { val: merged } = (await send(pickingBillOps.merge, { jsonParam: { pickBillIdsList: ids } })).data!;
    if (!arePicked) finish(merged);

    const { val: saleId } = (await send(pickingDeliveryOps.confirm, { pickingBillId: merged })).data!;
    const sale = await send(saleBillOps.load, { jsonparam: { pk: saleId } });
    // Sent were 2 + 3 = 5 pieces; the edit leaves 4, and only then is the bill voided.
    const fewer = sale.details.map((line) => ({ ...line, num: 4, total: 40 }));
    const edit = { ...sale, action: 'edit' as const, totalsum: 40, details: fewer };
    await send(saleBillOps.save, { jsonparam: edit });
    await send(saleBillOps.disable, { pk: saleId });

    await send(pickingDeliveryOps.cancelMerge, { jsonParam: { pickingBillId: merged } });
    // After the merge is undone, 4 of the 5 pieces are reserved. The piece taken off by the edit
    // stays free.
    expect(progress(pk)).toEqual({ delivered: '0', open: '5', reserved: '4' });
    const heldBy = (bill: Bill) => sumOf(bill.lines.map((line) => heldNum(bill, line)));
    // The missing piece comes off the second part, so the parts that were planned as 2 and 3 now
    // hold 2 each.
    expect(ids.map((id) => heldBy(book.get(id)))).toEqual(['2', '2']);
  },
);

test('choosing the picker, and merging bills that are still to be picked, need rights of their own', async () => {
  const { dwid, details, pick } = await stockUp('2');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(4) },
  });
  const { id } = set
    .table(posts)
    .all()
    .find(({ typename }) => typename === 'gm')!;
  const saved = set.table(postRights);
  // An empty menu tree leaves the user's post without any menu right. Until such a record exists
  // the same user passes the right checks, as the tests above show.
  saved.add({ id, trees: { [RoleTree.menu]: [] }, columns: {}, params: {}, dataRights: {} });
  const ids: string[] = [];
  // Planning still works without menu rights as long as no picker is named.
  for (const num of [1, 2]) ids.push((await pick(pk, num)).data!.pickBillIds);
  const merge = () => send(pickingBillOps.merge, { jsonParam: { pickBillIdsList: ids } });
  await expect(pick(pk, 1, { assignStaffId: '110' })).rejects.toThrow('permission');
  await expect(merge()).rejects.toThrow('permission');
  // Once all the bills are picked, merging them no longer asks for the right that was missing.
  for (const one of ids) finishPicking(book, book.get(one), by);
  await merge();
  // Later tests log in as the same user, so the record must be gone before they start.
  saved.remove(id);
});

test('the right to check goods is enough to send them by a check', async () => {
  const { dwid, details, pick } = await stockUp('2');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(1) },
  });
  const { pickBillIds: pickingBillId } = (await pick(pk, 1)).data!;
  const { lines } = finishPicking(book, book.get(pickingBillId), by);
  const { id } = set
    .table(posts)
    .all()
    .find(({ typename }) => typename === 'gm')!;
  // Grants checking goods and nothing else, so confirming is refused until a check has been made.
  const trees = { [RoleTree.menu]: [permissionMap.warehouse.sending.checkGoods.id] };
  set.table(postRights).add({ id, trees, columns: {}, params: {}, dataRights: {} });
  await expect(send(pickingDeliveryOps.confirm, { pickingBillId })).rejects.toThrow('permission');
  // The check covers the whole bill, which is one line of 1 piece. After it the same confirm
  // request goes through.
  const items = [{ pickingDetId: lines[0]!.id, verifyNum: 1 }];
  await send(pickingTaskOps.verify, { jsonParam: { pickingBillId, items } });
  await send(pickingDeliveryOps.confirm, { pickingBillId });
  set.table(postRights).remove(id);
});

test('the lists have the bills of the shops that the user is granted', async () => {
  const { dwid, details, pick } = await stockUp('2');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(2) },
  });
  // One bill is sent and one only picked, so that the list of deliveries and the lists of goods
  // still to be sent each have a row.
  for (const isSent of [true, false]) {
    const { pickBillIds: id } = (await pick(pk, 1)).data!;
    finishPicking(book, book.get(id), by);
    if (isSent) await send(pickingDeliveryOps.confirm, { pickingBillId: id });
  }
  const combined = { jsonParam: { invId: WAREHOUSE, includeSingle: 1 } } as const;
  const count = async () => {
    const lists = await Promise.all([
      send(pickingBillOps.list, {}),
      send(pickingBillOps.combinable, combined),
      send(pickingBillOps.orders, { jsonParam: { invId: WAREHOUSE } }),
      send(pickingDeliveryOps.list, {}),
    ]);
    return lists.map(({ data }) => data!.rows.length);
  };
  // Guards the check below: a list that was empty from the start would prove nothing about rights.
  expect(Math.min(...(await count()))).toBeGreaterThan(0);
  const { id } = set
    .table(posts)
    .all()
    .find(({ typename }) => typename === 'gm')!;
  // Each bill type gets an entry that names no shop, so none of the four lists may show a row.
  const granted = Object.values(ServerBillType).map((type) => [type, {}]);
  const dataRights = Object.fromEntries(granted);
  set.table(postRights).add({ id, trees: {}, columns: {}, params: {}, dataRights });
  expect(await count()).toEqual([0, 0, 0, 0]);
  set.table(postRights).remove(id);
});

test.each([
  [PickingBillType.Transfer, '2', ServerBillType.transferOut],
  [PickingBillType.ReturnFactory, '9001', ServerBillType.purchase],
  [PickingBillType.Other, '', ServerBillType.otherStockOut],
])(
  'goods of a picking bill of type %s that was entered by hand leave the warehouse, without those returned on it',
  async (billType, receiverId, sentAs) => {
    const { stock } = await stockUp('3');
    // Size 3 has stock from an earlier test and from the other cases, so the test compares sums
    // before and after instead of fixed numbers.
    const before = stock().map(Number);
    const sku = { styleId: '10001', colorId: '1', sizeId: '3' };
    const taken = { ...sku, planNum: 6, uniCodes: 'A1,A2' };
    // A negative quantity stands for a piece that is given back on the same bill, here the one
    // with code A2.
    const returned = { ...sku, planNum: -1, uniCodes: 'A2' };
    const create = (items: (typeof taken)[]) =>
      send(pickingBillOps.createManually, {
        jsonParam: { billType, receiverId, shopId: WAREHOUSE, items },
      });
    await expect(create([returned])).rejects.toThrow('more pieces are returned than taken');
    const { pickBillIds: id } = (await create([taken, returned])).data!;
    // One shelf does not have all 6 pieces, and the returned piece counts too, so the bill has
    // several lines.
    expect(book.get(id).lines.length).toBeGreaterThan(1);
    finishPicking(book, book.get(id), by);
    const { val } = (await send(pickingDeliveryOps.confirmBatch, { pickingBillIds: id })).data!;
    // The bill that is sent has a single line again, with code A1 alone, because A2 was taken and
    // returned.
    expect(book.get(val)).toMatchObject({ kind: { type: sentAs }, lines: [{ uniCodes: ['A1'] }] });
    const waybill = { action: 'edit', 'logis.billno': 'SF1' } as const;
    await send(saleDeliveryOps.setWaybill, { pk: val, jsonparam: waybill });
    expect((await send(logisticsOps.ofBill, { billId: val })).data).toMatchObject({ logisBillCode: 'SF1' });
    const sum = (nums: number[]) => nums.reduce((total, num) => total + num, 0);
    // 6 taken less 1 returned makes 5 pieces that leave the warehouse.
    expect(sum(stock().map(Number))).toBe(sum(before) - 5);
  },
);

test('pieces of an order line change their size until they are picked', async () => {
  const { dwid, details, pick } = await stockUp('4');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(6) },
  });
  await pick(pk, 2);
  const change = (chgNum: number) =>
    send(waitingOrderOps.changeSku, {
      jsonParam: {
        orderId: pk,
        orderDetId: book.get(pk).lines[0]!.id,
        details: [{ styleId: '10001', colorId: '1', sizeId: '1', chgNum }],
      },
    });
  // 2 of the 6 pieces are being picked, so at most 4 may still change their size.
  await expect(change(5)).rejects.toThrow('neither sent nor being picked');
  await change(4);
  // The line is split: the 2 pieces being picked keep size 4, and the 4 others get a line of their
  // own. The total stays 6 × 10 = 60.
  expect(book.get(pk)).toMatchObject({
    total: '60',
    lines: [
      { sizeId: '4', num: '2' },
      { sizeId: '1', num: '4' },
    ],
  });
});

// The first two patterns expect 2 planned and 0 picked, as the bill is printed before anyone
// picks. The waybill has the address given with the order, while the sticker has another one.
test.each([
  { operation: printOps.pickingTicket, expected: /A-01 +2 +0/ },
  { operation: printOps.wave, expected: /Total +2 +0/ },
  { operation: printOps.pickingSticker, expected: /TEXT .* Market Street/ },
  { operation: printOps.pickingWaybill, expected: /TEXT .* 7 Mill Lane/ },
])(
  '$operation.id prints picking bills by their ids or by their picking task',
  async ({ operation, expected }) => {
    const { dwid, details, pick } = await stockUp('5');
    const { pk } = await send(saleOrderOps.save, {
      jsonparam: {
        action: 'add',
        clientid: dwid,
        invid: WAREHOUSE,
        addr: '7 Mill Lane',
        details: details(2),
      },
    });
    // Planning on one shelf makes sure that the ticket shows A-01 with both pieces.
    const { pickBillIds: id } = (await pick(pk, 2, { specifiedLocatIds: [SHELF] })).data!;
    const printer = set
      .table(printerConfigs)
      .add({ connectTypeId: ConnectType.bluetooth, scene: ConfigScene.ticket });
    const pickingWaveId = (await send(pickingBillOps.detail, { id })).data!.waveId;
    // The same bill is printed twice, once by its id and once by the task it belongs to, and both
    // must match.
    for (const jsonParam of [{ pickingBillIds: [id] }, { pickingWaveId }]) {
      const { data } = await send(operation, { printerConfigIds: printer.id, jsonParam });
      expect(data!.content).toMatch(expected);
    }
  },
);

test('a parcel label has the quantity that was picked, not the planned one', async () => {
  const { dwid, details, pick } = await stockUp('1');
  const { pk } = await send(saleOrderOps.save, {
    jsonparam: { action: 'add', clientid: dwid, invid: WAREHOUSE, details: details(4) },
  });
  // Keeps all 4 pieces on one shelf, so that the first line alone decides the quantity picked
  // below.
  const { pickBillIds: id } = (await pick(pk, 4, { specifiedLocatIds: [SHELF] })).data!;
  const printer = set
    .table(printerConfigs)
    .add({ connectTypeId: ConnectType.bluetooth, scene: ConfigScene.packageSticker });
  const labelOf = async () => {
    const request = { printerConfigIds: printer.id, jsonParam: { pickingBillIds: [id] } };
    return (await send(printOps.pickingSticker, request)).data!.content;
  };
  // Before picking, the label can only go by the plan of 4; afterwards it follows the 3 picked,
  // and sending does not change that.
  expect(await labelOf()).toContain('Qty 4');
  finishPicking(book, book.get(id), by, [{ lineId: book.get(id).lines[0]!.id, num: '3' }]);
  expect(await labelOf()).toContain('Qty 3');
  await send(pickingDeliveryOps.confirm, { pickingBillId: id });
  expect(await labelOf()).toContain('Qty 3');
});

test('the sample company has picking bills in every state', async () => {
  const login = testRequester(service, '13800000011');
  const { rows } = (await login(pickingBillOps.list, { jsonParam: { targetInvId: WAREHOUSE }, pageSize: 0 }))
    .data!;
  const { Cancelled, Delivered, Prepared, Picking, Picked } = PickingBillFlag;
  // Comparing sets ignores how many bills each state has, but fails when a state is absent or an
  // unexpected one turns up.
  expect(new Set(rows.map(({ flag }) => flag))).toEqual(
    new Set([Cancelled, Delivered, Prepared, Picking, Picked]),
  );
  // Both filters must hold at once: of the bills that are picked or sent, exactly one is a
  // transfer.
  const filter = { flagList: [Picked, Delivered], billType: PickingBillType.Transfer };
  expect((await login(pickingBillOps.list, { jsonParam: filter })).data).toMatchObject({ count: 1 });

  const empty = ({ lines }: Bill) => !lines.length;
  // A valid picking bill without lines would have nothing to pick, so the sample data may not
  // contain one.
  expect(bookOf(service.state.accountSet('7008')).validBills(pickingBillKind).filter(empty)).toEqual([]);
});
