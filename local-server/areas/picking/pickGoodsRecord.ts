/*
 * Builds the record of a picking task that the client shows: its goods grouped by location, with
 * progress and the stock on the shelves. Ids of several tasks may come joined by ",", and are then
 * shown as one combined task. Bills become rows, rows are gathered by location, and the same sums
 * are made for each location and for the whole. The lookups of tasks and their bills are also used
 * by the requests that start, finish, reserve or send a task.
 */
import type { PickingWaveDetail, PickingWaveLocat, PickingWaveRow } from '@client/contract/pickingTasks';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, PickingWaveFlag, ReserveFlagEnum } from '@client/contract/warehouse';
import { type Bill, type SkuIds, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { locationIn } from '../../book/effects';
import { freeNum, goodsAtLocations } from '../../book/goodsAtLocations';
import { pickedNum } from '../../book/kinds/pickingBill';
import { isConfirmed } from '../../book/picking/pickGoods';
import { pickingFlags } from '../../book/picking/pickingState';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { sumGroups } from '../../core/sums';
import { locationName, locationOrder } from '../../seed/locations';
import { type PickingWave, pickingWaves } from '../../seed/pickingWaves';
import { pickingGoods, sumNumbers } from './pickingRows';
import { billsOfTask, joined, taskRows, waveFlagNames } from './taskRows';

const { Cancelled, Prepared, Picking, Picked } = PickingBillFlag;

/** Picking tasks by their ids, which are joined by ",". */
export function tasksOf(set: AccountSet, ids: Id): PickingWave[] {
  // The sample tasks are added with the sample bills.
  bookOf(set);
  return String(ids)
    .split(',')
    .map((id) => set.table(pickingWaves).get(id));
}

/** The bills of one or several tasks that have not been cancelled. */
export function billsOfTasks(set: AccountSet, ids: Id): Bill[] {
  // The flags come from the book and not from the task, whose list of bills still holds the
  // cancelled ones.
  const flagOf = pickingFlags(bookOf(set));
  return tasksOf(set, ids)
    .flatMap((task) => billsOfTask(set, task))
    .filter((bill) => flagOf(bill) !== Cancelled);
}

/** Several tasks as one. */
function combined(tasks: PickingWave[]): PickingWave {
  // A single task is returned as it is. Of several, the first one's picker stands for all, while
  // ids, numbers, bills and remarks are joined.
  const [first, ...others] = tasks;
  if (!others.length) return first!;
  return {
    id: tasks.map(({ id }) => id).join(),
    billNo: tasks.map(({ billNo }) => billNo).join(),
    billIds: tasks.flatMap(({ billIds }) => billIds),
    assignStaffId: first!.assignStaffId,
    remark: joined(tasks.map(({ remark }) => remark)),
  };
}

/** Looks up how much of a SKU is at a location, and how much of that is free. */
function locationNums(set: AccountSet, shopId: string) {
  // The stock is read once, and the returned function searches it for every row. Goods that aren't
  // at the location count as 0, both in stock and free.
  const stock = goodsAtLocations(bookOf(set), shopId);
  return (locationId: string, sku: SkuIds) => {
    const goods = stock.find((one) => one.locationId === locationId && skuKey(one) === skuKey(sku));
    return {
      locatInvNum: Number(goods?.num ?? 0),
      locatAvailableNum: goods ? Number(freeNum(goods)) : 0,
    };
  };
}

function rowsOf(call: Call, bills: Bill[]): PickingWaveRow[] {
  const { set } = call;
  const flagOf = pickingFlags(bookOf(set));
  const goodsOf = pickingGoods(call);
  // Needs at least one bill. The warehouse of the first is used for the stock figures of all rows.
  const numsAt = locationNums(set, bills[0]!.stockShopId);
  return bills.flatMap((bill, index) => {
    const billFlag = flagOf(bill);
    const isOpen = [Prepared, Picking].includes(billFlag);
    // The mark counts only while the bill is in the state Picked; in any other state the row is
    // shown as unreserved.
    const isReserved = bill.marks.isReserved && billFlag === Picked;
    return bill.lines.map((line) => {
      const { detId: id, ...goods } = goodsOf(line, pickedNum(line));
      const locatId = locationIn('wmsLocatId', bill, line);
      // Once a bill is no longer open, all of its lines count as done, even those that were never
      // confirmed.
      const isPicked = !isOpen || isConfirmed(line);
      const openFlag = isPicked ? PickingWaveFlag.Completed : PickingWaveFlag.Picking;
      // Cancelled goes before the other two flags, since the lines of a cancelled bill would
      // otherwise appear as completed.
      const flag = billFlag === Cancelled ? PickingWaveFlag.Cancelled : openFlag;
      return {
        ...goods,
        ...numsAt(locatId, line),
        id,
        locatId,
        locatNumOpBillId: bill.id,
        locatNumOpDetId: id,
        pickingBillId: bill.id,
        pickingBillNo: bill.billno,
        flag,
        flagName: set.say(waveFlagNames[flag]),
        planNum: Number(line.num),
        reserveFlag: isReserved ? ReserveFlagEnum.Reserved : ReserveFlagEnum.Unreserved,
        waveSeqId: String(index + 1),
        uniCode: isPicked ? line.uniCodes.join() : '',
      };
    });
  });
}

function progressOf(rows: Pick<PickingWaveRow, 'planNum' | 'actualNum'>[]) {
  const planNum = sumNumbers(rows.map((row) => row.planNum));
  const actualNum = sumNumbers(rows.map((row) => row.actualNum));
  // With 3 of 5 pieces picked this is "60.00", and 2 remain. Without planned pieces the division
  // is left out, as it would give no number.
  const progress = planNum ? ((actualNum / planNum) * 100).toFixed(2) : '0.00';
  return { planNum, actualNum, remainNum: planNum - actualNum, progress };
}

/** The goods of one or several picking tasks, by location. */
export function pickingTaskRecord(call: Call, ids: Id): PickingWaveDetail {
  const { set } = call;
  const task = combined(tasksOf(set, ids));
  const active = billsOfTasks(set, ids);
  // Cancelled bills are hidden as long as others are left. If all are cancelled they are shown
  // after all, so the record isn't empty and `rowsOf` has a first bill.
  const bills = active.length ? active : billsOfTask(set, task);
  const rows = rowsOf(call, bills);
  const placeOf = locationOrder(set);
  // Used for grouping alone, so no columns are summed; `progressOf` adds up the rows of each
  // location below.
  const locats = [...sumGroups(rows, { by: ({ locatId }) => locatId, sum: [] })]
    .sort(([a], [b]) => placeOf(a) - placeOf(b))
    .map(([id, { rows: details }]): PickingWaveLocat => {
      // One row still to be picked keeps the whole location open.
      const isOpen = details.some(({ flag }) => flag === PickingWaveFlag.Picking);
      return {
        ...progressOf(details),
        id,
        name: locationName(set, id),
        flag: isOpen ? PickingWaveFlag.Picking : PickingWaveFlag.Completed,
        details,
      };
    });
  // Takes out the fields of the task list that the detail doesn't carry; the rest is spread into
  // the answer.
  const {
    orderSellers: _,
    createStaffName: _name,
    createoptime: _time,
    optime: _optime,
    ...row
  } = taskRows(set)(task, bills);
  // Rows that are done are left out, as their goods need not be on the shelf any more. A row for 4
  // pieces at a location that holds 3 brings up the tip.
  const isShort = (one: PickingWaveRow) =>
    one.flag === PickingWaveFlag.Picking && one.locatInvNum < one.planNum;
  return {
    ...row,
    ...progressOf(rows),
    billCount: bills.length,
    tips: rows.some(isShort)
      ? set.say(['部分库位的库存少于应拣数量', 'Some locations hold less than is to be picked.'])
      : '',
    locats,
  };
}
