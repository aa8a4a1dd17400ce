/*
 * Runs the picking of goods from stock to sale through the same requests that a client sends,
 * against a service started anew for each test. `startTask` prepares the common ground: stock at
 * two locations, one order for each number given, and a started task that covers them. The tests
 * then load the task, confirm, take back or move its rows, and finish or send it. They check the
 * answers as well as the stock and the sales in the book, which show what a request really
 * changed.
 */
import { pickingBillOps } from '@client/contract/pickingBills';
import { ORDERS_CLOSED, type PickingWaveDetail, pickingTaskOps } from '@client/contract/pickingTasks';
import { saleOrderOps } from '@client/contract/saleOrders';
import { PickingBillFlag, PickingWaveFlag, ReserveFlagEnum, SendFlag } from '@client/contract/warehouse';
import type { Book } from '../../book/Book';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { pricedLine } from '../../book/lines';
import { locationStockOf } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { skus } from '../../seed/goods';
import { WAREHOUSE } from '../../seed/params';
import { uniCodeOf } from '../../seed/uniCodes';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

/**
 * The ids of the two locations that the task shows as A-01 and B-01.
 */
const A_01 = '13';
const B_01 = '16';
/**
 * Tasks are assigned to the staff member who is logged in with `ENGLISH_LOGIN`; otherwise
 * confirming their rows would be refused.
 */
const PICKER = '101';
const skuId = '500001';

let service: TestService;
let set: AccountSet;
let book: Book;
let send: ReturnType<typeof testRequester>;
// The book is emptied before each test, so the exact lists of stock and sales checked below come
// from the test's own bills alone.
beforeEach(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  emptyBookOf(set);
  book = bookOf(set);
});
afterEach(() => service.stop());

/**
 * A function rather than a constant, because `set` has no value until `beforeEach` has run. It
 * also turns the lower-case column names into the names that bill lines use.
 */
const sku = () => {
  const { styleid: styleId, colorid: colorId, sizeid: sizeId, barcode } = set.table(skus).get(skuId);
  return { ids: { styleId, colorId, sizeId }, barcode };
};

/**
 * Pieces by location, A-01 before B-01. A location that has been emptied stays in the list as 0.
 */
const stock = () => locationStockOf(book, { shopId: WAREHOUSE }).map(({ num }) => Number(num));

/** Three pieces at A-01 and ten at B-01, and the task to pick `num` pieces of one order each. */
async function startTask(...nums: number[]) {
  const { ids } = sku();
  const put = (num: string, wmsLocatId: string) => ({
    ...pricedLine(ids, { num, price: '6', cost: '6' }),
    extra: { wmsLocatId },
  });
  const lines = [put('3', A_01), put('10', B_01)];
  // The purchase is posted first, since the picking bills created below are planned onto the stock
  // that it brings.
  book.post(purchaseKind, { shopId: WAREHOUSE, lines }, { operatorId: '106' });
  const rows = [];
  for (const num of nums) {
    const detail = {
      mat_propdres_styleid: ids.styleId,
      mat_propdres_colorid: ids.colorId,
      mat_propdres_sizeid: ids.sizeId,
      num,
      price: 10,
    };
    // Each number becomes an order of its own with a single line, so `startTask(4, 1)` makes two
    // orders.
    const { pk: orderId } = await send(saleOrderOps.save, {
      jsonparam: { action: 'add', clientid: '2001', invid: WAREHOUSE, details: [detail] },
    });
    rows.push({ items: [{ orderId, orderDetId: book.get(orderId).lines[0]!.id, planNum: num }] });
  }
  // The orders are combined into one task but keep a picking bill each; the ids come back joined
  // by "," in the order of `nums`.
  const { data } = await send(pickingBillOps.create, {
    jsonParam: { rows, combineFlag: true, assignStaffId: PICKER },
  });
  const billIds = data!.pickBillIds;
  // The id of the task is taken from the first bill, which serves for all because they share the
  // task.
  const { waveId } = (await send(pickingBillOps.detail, { id: billIds.split(',')[0]! })).data!;
  await send(pickingTaskOps.start, { waveId });
  // Tests call this again after each step, because a record loaded earlier doesn't follow later
  // changes.
  const load = async () =>
    (await send(pickingTaskOps.detail, { jsonParam: { waveId, onlyProgress: 0 } })).data!;
  return { waveId, billIds, load };
}

/**
 * Rows come in the order of the locations, which the tests rely on when they take them apart by
 * position.
 */
const rowsOf = ({ locats }: PickingWaveDetail) => locats.flatMap(({ details }) => details);

/**
 * Confirms the full planned number unless `more`, which is spread last, sets another one.
 */
const picked = (
  { locatNumOpBillId, locatNumOpDetId, planNum }: PickingWaveDetail['locats'][0]['details'][0],
  more = {},
) => ({ locatNumOpBillId, locatNumOpDetId, actualNum: planNum, ...more });

const confirm = (details: ReturnType<typeof picked>[]) =>
  send(pickingTaskOps.confirmRows, { jsonParam: { details } });

test('a task is picked by location for two customers, and leaves the shelves when it is sent', async () => {
  // The first order takes the 3 pieces at A-01 and 1 from B-01, the second 1 from B-01. That makes
  // three rows, with 3 and 2 pieces to pick at the two locations.
  const { waveId, load } = await startTask(4, 1);
  const before = await load();
  expect(before.locats.map(({ name, planNum }) => [name, planNum])).toEqual([
    ['A-01', 3],
    ['B-01', 2],
  ]);
  const [first, ...others] = rowsOf(before);
  const code = uniCodeOf(skuId, 1);
  // The barcode of the SKU is sent along with the code of a single piece. Only the latter is
  // expected on the row afterwards.
  const row = picked(first!, { uniCodes: [sku().barcode, code].join() });
  await confirm([row]);
  // The response to the first request may have been lost.
  await confirm([row]);
  // The same row with another number is no repetition: 3 pieces are confirmed already, so 1 is
  // refused.
  await expect(confirm([{ ...row, actualNum: 1 }])).rejects.toThrow('changed');
  // A valid row is sent together with one that doesn't exist. The 0 picked at the second location
  // below shows that the valid one wasn't confirmed either.
  const unknown = { ...picked(others[0]!), locatNumOpDetId: '1' };
  await expect(confirm([picked(others[0]!), unknown])).rejects.toThrow('changed');
  expect(await load()).toMatchObject({
    flag: PickingWaveFlag.Picking,
    actualNum: 3,
    locats: [{ flag: PickingWaveFlag.Completed, details: [{ uniCode: code }] }, { actualNum: 0 }],
  });

  await confirm(others.map((one) => picked(one)));
  expect(await load()).toMatchObject({ flag: PickingWaveFlag.Completed, sendFlag: SendFlag.Unshipped });
  // Confirming leaves the stock alone. Sending takes 3 pieces from A-01 and 2 from B-01, and a
  // second attempt to send must not take them again.
  expect(stock()).toEqual([3, 10]);
  await send(pickingTaskOps.sendWave, { waveId });
  await expect(send(pickingTaskOps.sendWave, { waveId })).rejects.toThrow('has been sent already');
  expect(stock()).toEqual([0, 8]);
  expect(await load()).toMatchObject({ sendFlag: SendFlag.Fully });
  expect(book.validBills(saleKind).map(({ lines }) => lines[0]!.uniCodes)).toEqual([[code], []]);
});

test('a task is sent without the order of which nothing was found, and that order can be picked again', async () => {
  const { waveId, billIds, load } = await startTask(2, 1);
  // Both orders fit into the 3 pieces at A-01, so there is one row for each, in the order of the
  // bills.
  const [found, missing] = rowsOf(await load());
  // A row confirmed with 0 counts as done, which is what lets the task end here.
  await confirm([picked(found!), picked(missing!, { actualNum: 0 })]);
  await send(pickingTaskOps.sendWave, { waveId });
  expect(await load()).toMatchObject({ sendFlag: SendFlag.Fully });
  expect(book.validBills(saleKind).map(({ totalNum }) => totalNum)).toEqual(['2']);
  // The bill without goods is cancelled by sending the rest.
  const [, unpicked] = billIds.split(',');
  expect((await send(pickingBillOps.detail, { id: unpicked! })).data).toMatchObject({
    flag: PickingBillFlag.Cancelled,
  });
});

test('a task with a finished order is sent without it, once the user agrees', async () => {
  const { waveId, billIds, load } = await startTask(2, 1);
  await confirm(rowsOf(await load()).map((row) => picked(row)));
  // The second bill belongs to the order for 1 piece, and its `sourceId` leads to that order.
  const closed = book.get(billIds.split(',')[1]);
  await send(saleOrderOps.finish, { pk: closed.sourceId! });
  // The refusal offers to skip the question and names the bill that would be cancelled. Nothing
  // has left the shelves at this point.
  await expect(send(pickingTaskOps.sendWave, { waveId })).rejects.toMatchObject({
    enableSkip: 1,
    message: expect.stringContaining(closed.billno),
  });
  expect(stock()).toEqual([3, 10]);
  // With the user's consent only the order for 2 pieces is sent, so 1 of the 3 at A-01 remains.
  await send(pickingTaskOps.sendWave, { waveId, enableSkip: 1, skipMsgIds: ORDERS_CLOSED });
  expect(stock()).toEqual([1, 10]);
  expect((await send(pickingBillOps.detail, { id: closed.id })).data).toMatchObject({
    flag: PickingBillFlag.Cancelled,
  });
});

test('a task of which nothing was found is not sent', async () => {
  const { waveId, load } = await startTask(1, 1);
  // The task is complete because every row is confirmed, yet it stays unshipped after the refusal.
  await confirm(rowsOf(await load()).map((row) => picked(row, { actualNum: 0 })));
  await expect(send(pickingTaskOps.sendWave, { waveId })).rejects.toThrow('has no goods to send');
  expect(await load()).toMatchObject({ flag: PickingWaveFlag.Completed, sendFlag: SendFlag.Unshipped });
});

test('a row is taken back, and planned onto another location', async () => {
  const { load } = await startTask(1, 1);
  const [row, other] = rowsOf(await load());
  // The second row stays unconfirmed, which keeps the task open so that the first can still be
  // taken back.
  await confirm([picked(row!)]);
  const { locatNumOpBillId, locatNumOpDetId } = row!;
  const jsonParam = { locatNumOpBillId, locatNumOpDetId };
  // A confirmed row can't be moved; it has to be taken back first.
  await expect(send(pickingTaskOps.replanRow, { jsonParam })).rejects.toThrow('already');
  await send(pickingTaskOps.revertRow, { jsonParam });
  expect(rowsOf(await load())[0]).toMatchObject({ flag: PickingWaveFlag.Picking, actualNum: 0 });
  await send(pickingTaskOps.replanRow, { jsonParam });
  // The moved row now comes second, because B-01 follows A-01, so the rows are loaded again before
  // they are confirmed.
  const moved = rowsOf(await load());
  expect(moved.map(({ locatId }) => locatId)).toEqual([A_01, B_01]);

  await confirm([picked(other!), picked(moved[1]!)]);
  // The task has ended with its last row.
  await expect(send(pickingTaskOps.revertRow, { jsonParam })).rejects.toThrow('state');
});

test('a row stays where it is if its goods are at no other location', async () => {
  // 13 pieces are all there is, 3 at A-01 and 10 at B-01, which leaves nothing free to move the
  // first row to.
  const { load } = await startTask(13);
  const [row] = rowsOf(await load());
  const { locatNumOpBillId, locatNumOpDetId } = row!;
  const jsonParam = { locatNumOpBillId, locatNumOpDetId };
  await expect(send(pickingTaskOps.replanRow, { jsonParam })).rejects.toThrow('No other location');
  expect(rowsOf(await load()).map(({ locatId }) => locatId)).toEqual([A_01, B_01]);
});

test('only the picker confirms and finishes', async () => {
  const { billIds, load } = await startTask(2);
  const [row] = rowsOf(await load());
  const colleague = testRequester(service, '13800000016');
  await expect(
    colleague(pickingTaskOps.confirmRows, { jsonParam: { details: [picked(row!)] } }),
  ).rejects.toThrow('George Carter is picking');
  // Finishing is refused even without any lines in the request, since the picker is checked for
  // the bill itself.
  await expect(
    colleague(pickingTaskOps.finish, {
      jsonParam: { pickingBillId: billIds, deliverDirect: 0, details: [] },
    }),
  ).rejects.toThrow('George Carter is picking');
});

test('what a finished bill left is picked with one new bill, and orders are reserved where that is wanted', async () => {
  // This value makes the warehouse reserve picked orders by default.
  set.params.set('wms_reserve_picked_bill', '2');
  // The 6 pieces are planned as 3 from A-01 and 3 from B-01.
  const { billIds: pickingBillId, load } = await startTask(6);
  const [atFirst, atSecond] = rowsOf(await load());
  const line = { pickingBillId, pickingDetId: atFirst!.id, actualNum: 3 };
  await send(pickingTaskOps.confirmLine, { jsonParam: line });
  // The second line is not confirmed beforehand but comes with the request to finish: 1 of its 3
  // pieces, so 4 of 6 are picked in total.
  const details = [{ pickingDetId: atSecond!.id, actualNum: 1 }];
  // `skipAutoReserve` holds the reservation back in spite of the setting, so the bill is still
  // unreserved below.
  await send(pickingTaskOps.finish, {
    jsonParam: { pickingBillId, deliverDirect: 0, details, skipAutoReserve: 1 },
  });
  const detail = async (id: string) => (await send(pickingBillOps.detail, { id })).data!;
  expect(await detail(pickingBillId)).toMatchObject({
    flag: PickingBillFlag.Picked,
    totalActualNum: 4,
    reserveFlag: ReserveFlagEnum.Unreserved,
  });

  // The new bill takes the 2 missing pieces, and the reservation held back before is made now.
  // Asking again returns the same bill instead of a second one.
  const { data: rest } = await send(pickingTaskOps.createRemainder, { pickingBillId });
  expect(rest).toMatchObject({ autoReserved: 1 });
  expect(await send(pickingTaskOps.createRemainder, { pickingBillId })).toMatchObject({ data: rest });
  expect(await detail(rest!.pickingBillId)).toMatchObject({
    flag: PickingBillFlag.Prepared,
    totalPlanNum: 2,
    assignStaffId: PICKER,
  });
  expect(await detail(pickingBillId)).toMatchObject({ reserveFlag: ReserveFlagEnum.Reserved });

  // Without `skipAutoReserve`, finishing reserves at once.
  await send(pickingTaskOps.finish, {
    jsonParam: { pickingBillId: rest!.pickingBillId, deliverDirect: 0, details: [] },
  });
  expect(await detail(rest!.pickingBillId)).toMatchObject({ reserveFlag: ReserveFlagEnum.Reserved });
});
