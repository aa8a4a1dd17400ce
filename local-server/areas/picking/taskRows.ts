/*
 * Builds the rows that describe picking tasks from the picking bills of each task. The flags of
 * the bills decide the state of the task and how far it is sent, the figures are summed over the
 * bills, and names and remarks are joined without repeats. Bills that were merged into others are
 * left out unless the caller passes its own list of bills.
 */
import type { PickingTaskRow } from '@client/contract/pickingTasks';
import { PickingBillFlag, PickingWaveFlag, SendFlag } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { pickedNum } from '../../book/kinds/pickingBill';
import { partsOf } from '../../book/picking/mergePickings';
import { pickingFlags, waveFlagOf } from '../../book/picking/pickingState';
import type { AccountSet } from '../../core/AccountSet';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import type { Wording } from '../../core/wording';
import { staff } from '../../seed/organisation';
import type { PickingWave } from '../../seed/pickingWaves';
import { billTypeOf, ownerOf } from './pickingRows';

export const waveFlagNames: Record<PickingWaveFlag, Wording> = {
  [PickingWaveFlag.Cancelled]: ['已取消', 'Cancelled'],
  [PickingWaveFlag.Pending]: ['待拣货', 'To pick'],
  [PickingWaveFlag.Picking]: ['拣货中', 'Picking'],
  [PickingWaveFlag.Completed]: ['已完成', 'Completed'],
  [PickingWaveFlag.Picked]: ['已拣货', 'Picked'],
};

/** The distinct texts, joined by ",". */
export const joined = (texts: (string | undefined)[]) => [...new Set(texts.filter(Boolean))].join();

/** The picking bills of a task, without those that have been merged into others. */
export const billsOfTask = (set: AccountSet, { billIds }: PickingWave): Bill[] =>
  billIds.map((id) => bookOf(set).get(id)).filter(({ marks }) => !marks.mergedInto);

/**
 * Cancelled bills do not count as wanted, so one delivered and one cancelled bill give Fully,
 * while one delivered and one still open give Partial. Without a delivered bill the answer is
 * Unshipped, also when all are cancelled.
 */
function sendFlagOf(flags: PickingBillFlag[]): SendFlag {
  const sent = flags.filter((flag) => flag === PickingBillFlag.Delivered).length;
  const wanted = flags.filter((flag) => flag !== PickingBillFlag.Cancelled).length;
  if (!sent) return SendFlag.Unshipped;
  return sent < wanted ? SendFlag.Partial : SendFlag.Fully;
}

/** Describes picking tasks that have at least one picking bill. */
export function taskRows(set: AccountSet): (task: PickingWave, bills?: Bill[]) => Required<PickingTaskRow> {
  // The book and the flag reader are set up once, and the returned function uses them for each
  // row.
  const book = bookOf(set);
  const flagOf = pickingFlags(book);
  return (task, bills = billsOfTask(set, task)) => {
    const flags = bills.map(flagOf);
    const flag = waveFlagOf(flags);
    // An order can be named by the bill itself or by the source of a line, so both are gathered to
    // find the sellers.
    const orders = bills.flatMap(({ lines, sourceId }) => [
      sourceId,
      ...lines.map(({ source }) => source?.billId),
    ]);
    // Ids that are undefined or not found in the book yield an empty list, which flatMap drops.
    const sellers = [...new Set(orders)].flatMap((id) => book.find(id) ?? []);
    // Type, operator and creation time are those of the first bill. For the time of the last
    // change, a bill that was never updated counts with its creation time. These times are sorted
    // as text, so the last one is the latest only if their format sorts by time.
    return {
      id: task.id,
      billNo: task.billNo,
      flag,
      flagName: set.say(waveFlagNames[flag]),
      billIds: bills.map(({ id }) => id).join(),
      pickingBillNos: bills.map(({ billno }) => billno).join(),
      billType: billTypeOf(bills[0]!),
      customerName: joined(bills.map((bill) => ownerOf(set, book, bill).bizOwnerName)),
      shopNames: joined(bills.map((bill) => billNames(set, bill).shop)),
      orderSellers: joined(sellers.map((order) => billNames(set, order).staff)),
      planNum: Number(sumOf(bills.map(({ totalNum }) => totalNum))),
      actualNum: Number(sumOf(bills.flatMap(({ lines }) => lines.map(pickedNum)))),
      sendFlag: sendFlagOf(flags),
      mergedFlag: bills.some((bill) => partsOf(book, bill).length) ? 1 : 0,
      assignStaffId: task.assignStaffId,
      assignStaffName: nameOf(set, staff, task.assignStaffId),
      createStaffName: billNames(set, bills[0]!).operator,
      createoptime: bills[0]!.createdAt,
      optime: bills
        .map(({ updatedAt, createdAt }) => updatedAt || createdAt)
        .sort()
        .at(-1)!,
      billRemark: joined(bills.map(({ remark }) => remark)),
      remark: task.remark,
    };
  };
}
