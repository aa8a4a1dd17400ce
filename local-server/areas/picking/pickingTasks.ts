/*
 * Answers the requests on picking tasks: their list, their cancelling and the change of their
 * picker. For the list, each task is joined with its bills, the filters test those bills, and the
 * helper fields are taken off again before the answer. The state of a task is worked out from the
 * flags of its bills, so cancelling a task means disabling bills.
 */
import { permissionMap } from '@client/contract/permissions';
import { type PickingTaskFilter, type PickingTaskRow, pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillFlag, PickingBillType, PickingWaveFlag } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { authorOf } from '../../book/journal';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { pickingFlags, waveFlagOf } from '../../book/picking/pickingState';
import { stockShopOf } from '../../book/stockShopOf';
import { answer, type Call } from '../../core/answer';
import { periodFilters } from '../../core/periodFilters';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf, type Selection } from '../../core/selectRows';
import { styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { pickingWaves } from '../../seed/pickingWaves';
import { pickingsLeftOf } from './pickingBills';
import { billTypeOf, ownerOf } from './pickingRows';
import { billsOfTask, taskRows } from './taskRows';

interface Task extends PickingTaskRow {
  bills: Bill[];
  /** The first shop, by which the list can be sorted. */
  shopIds: string;
}

function tasksFor(call: Call): Task[] {
  const { set } = call;
  const rowOf = taskRows(set);
  const isListed = isListedFor(call, pickingBillKind);
  return set
    .table(pickingWaves)
    .all()
    .flatMap((task) => {
      // Bills that the user may not see are dropped before the row is built, so they don't count
      // in it. A task with no bill left gives an empty array, which flatMap removes from the list.
      const bills = billsOfTask(set, task).filter(isListed);
      return bills[0] ? { ...rowOf(task, bills), bills, shopIds: bills[0].shopId } : [];
    });
}

/**
 * Compares whole ids: '12' is in '12,30' but not in '112,30'.
 */
const has = (ids: string, id: string) => ids.split(',').includes(id);

function taskSelection({ set }: Call): Selection<Task> {
  const book = bookOf(set);
  // Lifts a test of one bill to a task, where one matching bill is enough. Each filter is tested
  // by itself, so two filters can be met by two different bills of the task.
  const anyBill =
    (test: (bill: Bill, ids: string) => boolean) =>
    ({ bills }: Task, ids: string) =>
      bills.some((bill) => test(bill, ids));
  const isSentTo = (type: PickingBillType) =>
    anyBill((bill, ids) => billTypeOf(bill) === type && has(ids, ownerOf(set, book, bill).bizOwnerId));
  // Bill lines name just the style, so its brandid and dwid are looked up in the table of styles.
  const anyStyle = (test: (style: { id: string; brandid: string; dwid: string }, ids: string) => boolean) =>
    anyBill(({ lines }, ids) => lines.some(({ styleId }) => test(set.table(styles).get(styleId), ids)));
  // invIds resolves each asked id to its stock shop, so a shop that sells from a warehouse finds
  // the tasks there. labelId looks at the labels of the source bill, since the picking bill is not
  // asked for any.
  const filters: Partial<Record<keyof PickingTaskFilter, (task: Task, value: string) => boolean>> = {
    invIds: anyBill(({ stockShopId }, ids) =>
      ids.split(',').some((id) => stockShopOf(set, id) === stockShopId),
    ),
    shopIds: anyBill(({ shopId }, ids) => has(ids, shopId)),
    pickingBillId: anyBill(({ id }, ids) => has(ids, id)),
    dwIds: isSentTo(PickingBillType.Order),
    receiveShopIds: isSentTo(PickingBillType.Transfer),
    providerIds: isSentTo(PickingBillType.ReturnFactory),
    labelId: anyBill(({ sourceId }, ids) =>
      String(book.find(sourceId)?.extra['labelIds'] ?? '')
        .split(',')
        .some((id) => has(ids, id)),
    ),
    // A task counts as printed when each of its bills was printed at least once. With print counts
    // of 2 and 0 it is not printed, so '1' passes it over and another value finds it.
    printFlag: ({ bills }, flag) => (flag === '1') === bills.every(({ marks }) => marks.printCount > 0),
    styleId: anyStyle(({ id }, ids) => has(ids, id)),
    brandIds: anyStyle(({ brandid }, ids) => has(ids, brandid)),
    styleDwIds: anyStyle(({ dwid }, ids) => has(ids, dwid)),
    ...periodFilters('createoptime'),
  };
  return {
    search: { keyWord: ['billNo', 'pickingBillNos', 'customerName'] },
    fields: { flags: 'flag' },
    filters,
    order: (a, b) => Number(b.id) - Number(a.id),
  };
}

/** Cancels the bills that have not been sent. */
function cancel(call: Call, billIds: string) {
  requireRight(call);
  const book = bookOf(call.set);
  const flagOf = pickingFlags(book);
  const bills = pickingsLeftOf(call, billIds);
  const unsent = bills.filter((bill) => flagOf(bill) !== PickingBillFlag.Delivered);
  // Refused only when there is nothing to cancel. With one sent and one open bill, the open one is
  // cancelled and the sent one stays. The message names the first bill, so it relies on
  // pickingsLeftOf giving at least one.
  if (!unsent.length) {
    const { billno } = bills[0]!;
    throw new Refusal([
      `拣货单${billno}已发货，不能取消`,
      `Picking list ${billno} has been sent and can't be cancelled.`,
    ]);
  }
  // The flags were all read before this loop, so disabling one bill can't change which others are
  // disabled.
  for (const { id } of unsent) book.disable(id, authorOf(call));
}

export const pickingTaskAnswers = [
  answer(pickingTaskOps.list, (params, call) => {
    const { data } = pageOf(tasksFor(call), params, taskSelection(call));
    const rows = data.rows.map(({ bills: _bills, shopIds: _shopIds, ...row }) => row);
    return { data: { rows, count: data.count } };
  }),
  answer(pickingTaskOps.cancel, ({ jsonParam }, call) => {
    cancel(call, jsonParam.pickingBillId);
    return {};
  }),
  answer(pickingTaskOps.changePicker, ({ jsonParam: { waveId, assignStaffId } }, call) => {
    requireRight(call, permissionMap.warehouse.picking.assignPicker);
    const { set } = call;
    const tasks = set.table(pickingWaves);
    const task = tasks.get(String(waveId));
    // Unlike the list, this takes all bills of the task, including those that the user may not
    // see, because the state depends on them all.
    const flag = waveFlagOf(billsOfTask(set, task).map(pickingFlags(bookOf(set))));
    if (![PickingWaveFlag.Pending, PickingWaveFlag.Picking].includes(flag)) {
      throw new Refusal(['该任务已结束，不能更换拣货员', 'This picking task has ended.']);
    }
    tasks.change(task.id, { assignStaffId: set.table(staff).get(String(assignStaffId)).id });
    return {};
  }),
];
