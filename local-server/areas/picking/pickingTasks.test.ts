/*
 * Tests listing, cancelling and changing the picker of picking tasks through a running test
 * service. Bills are made directly in the book, while the task requests go through `send`. All
 * tests share one account set and its book, so each finds its task by the id of a bill it has just
 * made.
 */
import { pickingBillOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillType, PickingWaveFlag, SendFlag } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf, emptyBookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { pricedLine } from '../../book/lines';
import { createPickings } from '../../book/picking/createPickings';
import { finishPicking } from '../../book/picking/pickGoods';
import { sendPicked } from '../../book/picking/sendPicked';
import type { AccountSet } from '../../core/AccountSet';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { shops } from '../../seed/organisation';
import { WAREHOUSE } from '../../seed/params';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

const by = { operatorId: '106' };
const SHOP = '1';
/**
 * Serves the purchase and each picking alike, so every picking bill plans 4 pieces.
 */
const lines = [
  pricedLine({ styleId: '10001', colorId: '1', sizeId: '1' }, { num: '4', price: '50', cost: '50' }),
];

let service: TestService;
let set: AccountSet;
let book: Book;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  set = service.state.accountSet(service.login(ENGLISH_LOGIN).extProps.bizUnitId);
  // Clears the book first, so that the tests start from the one purchase posted below.
  emptyBookOf(set);
  book = bookOf(set);
  book.post(purchaseKind, { shopId: WAREHOUSE, partnerId: '3001', lines }, by);
});
afterAll(() => service.stop());

const picking = { billType: PickingBillType.Other, shopId: WAREHOUSE, stockShopId: WAREHOUSE, lines };
const taskOf = async (bills: Bill[]) => {
  // The filter matches a task by any of its bills, so the id of the first one is enough.
  const { data } = await send(pickingTaskOps.list, { jsonParam: { pickingBillId: bills[0]!.id } });
  return data!.rows[0]!;
};

test('a task has the bills of one picker, who can change until it has ended', async () => {
  const bills = createPickings(book, set, [picking, picking], by);
  // Asks with the second bill, to show that both bills went into one task: 4 and 4 planned pieces
  // make 8.
  const task = await taskOf([bills[1]!]);
  expect(task).toMatchObject({ flag: PickingWaveFlag.Pending, planNum: 8, assignStaffName: '' });
  await send(pickingTaskOps.changePicker, { jsonParam: { waveId: task.id, assignStaffId: '110' } });
  const { data } = await send(pickingTaskOps.list, {
    jsonParam: { invIds: WAREHOUSE, assignStaffId: '110', flags: PickingWaveFlag.Pending },
  });
  expect(data?.rows.map(({ id }) => id)).toEqual([task.id]);

  // billIds names both bills. Once they are cancelled the task counts as cancelled, and the change
  // of picker below is refused.
  await send(pickingTaskOps.cancel, { jsonParam: { pickingBillId: task.billIds } });
  expect((await taskOf(bills)).flag).toBe(PickingWaveFlag.Cancelled);
  await expect(
    send(pickingTaskOps.changePicker, { jsonParam: { waveId: task.id, assignStaffId: '106' } }),
  ).rejects.toThrow('ended');
});

test('a shop that sells from the warehouse finds the tasks and the picking bills of the warehouse', async () => {
  const task = await taskOf(createPickings(book, set, [{ ...picking, billType: PickingBillType.Order }], by));
  const found = async () => {
    const { data } = await send(pickingTaskOps.list, { jsonParam: { invIds: SHOP } });
    return data!.rows.map(({ id }) => id);
  };
  const toMerge = async () => {
    const jsonParam = { invId: SHOP, prePickMerge: 1, includeSingle: 1 } as const;
    return (await send(pickingBillOps.combinable, { jsonParam })).data!.rows;
  };
  // The shop doesn't sell from the warehouse yet. Its task list may hold other tasks, so only this
  // one is ruled out, while its list of bills to merge must be empty.
  expect([await found(), await toMerge()]).toEqual([expect.not.arrayContaining([task.id]), []]);
  // From here on the stock of the shop is that of the warehouse, so the same two requests find the
  // goods. The change stays in the shared account set for the tests that follow.
  set.table(shops).change(SHOP, { bindinvid: WAREHOUSE });
  expect(await found()).toContain(task.id);
  expect(await toMerge()).not.toEqual([]);
});

test('cancelling a task cancels what has not been sent, also after one of its bills was cancelled', async () => {
  const bills = createPickings(book, set, [picking, picking, picking], by);
  // The first bill is sent, the second is cancelled directly in the book, and the third stays
  // open.
  const [sent, cancelled] = bills;
  sendPicked(book, [finishPicking(book, sent!, by)], by);
  book.disable(cancelled!.id, by);
  const cancel = async () =>
    send(pickingTaskOps.cancel, { jsonParam: { pickingBillId: (await taskOf(bills)).billIds } });
  // Cancels the third bill, the only one still open. The task then counts as completed and fully
  // sent, because its cancelled bills don't hold it back.
  await cancel();
  expect(await taskOf(bills)).toMatchObject({ flag: PickingWaveFlag.Completed, sendFlag: SendFlag.Fully });
  // Of the three bills only the sent one is left now, so there is nothing to cancel and the
  // request is refused.
  await expect(cancel()).rejects.toThrow('sent');
});
