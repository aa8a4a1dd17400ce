/*
 * Turns picking bills of the book into the rows and records that clients get. pickingRows prepares
 * its lookups for an account set and returns a function that builds one row; pickingRecord adds
 * the lines to such a row, and joinedRecord folds several records into one. Quantities are text in
 * the book and become numbers as the answer is built.
 */
import {
  type PickingBillRecord,
  type PickingBillRow,
  type PickingGoods,
  type PickingLine,
} from '@client/contract/pickingBills';
import { PickingBillFlag, type PickingBillType, ReserveFlagEnum } from '@client/contract/warehouse';
import type { Bill, BillLine } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { locationIn } from '../../book/effects';
import { pickedNum } from '../../book/kinds/pickingBill';
import { checkOf } from '../../book/picking/checkPicked';
import { waveOf } from '../../book/picking/createPickings';
import { partsOf } from '../../book/picking/mergePickings';
import { isConfirmed } from '../../book/picking/pickGoods';
import { pickingFlags } from '../../book/picking/pickingState';
import { sendingBills } from '../../book/picking/sendPicked';
import { skuGoods } from '../../book/skuGoods';
import { stockOf } from '../../book/stock';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { locationName } from '../../seed/locations';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { orderedSkus } from './orderedSkus';

type Reader = Pick<Call, 'set' | 'origin'>;

/**
 * The Record type demands a name for each flag, so a new flag doesn't compile until it is named
 * here.
 */
const flagNames: Record<PickingBillFlag, Wording> = {
  [PickingBillFlag.Cancelled]: ['已取消', 'Cancelled'],
  [PickingBillFlag.Delivered]: ['已发货', 'Sent'],
  [PickingBillFlag.Prepared]: ['待拣货', 'To pick'],
  [PickingBillFlag.Picking]: ['拣货中', 'Picking'],
  [PickingBillFlag.Picked]: ['已拣货', 'Picked'],
};

export const sumNumbers = (nums: number[]) => Number(sumOf(nums.map(String)));

/**
 * `extra` is untyped, and the cast checks nothing: a bill without a billType gives NaN, which
 * equals no type.
 */
export const billTypeOf = ({ extra }: Bill) => Number(extra['billType']) as PickingBillType;

/** Who gets the goods of a picking bill. */
export function ownerOf(set: AccountSet, book: Book, picking: Bill) {
  const receiver = set.table(shops).find(String(picking.extra['receiverId']));
  const partner = set.table(partners).find(picking.partnerId);
  // A receiving shop goes before the partner. If neither is found, the id is still the partnerId
  // of the bill and the name is empty. The address of the source bill goes before both, even when
  // it is empty text, since ?? passes over null and undefined alone.
  return {
    bizOwnerId: receiver?.id ?? picking.partnerId,
    bizOwnerName: (receiver ?? partner)?.name ?? '',
    address: String(book.find(picking.sourceId)?.extra['addr'] ?? (receiver ?? partner)?.addr ?? ''),
  };
}

/** Builds the rows of the lists of picking bills. */
export function pickingRows(set: AccountSet): (bill: Bill) => PickingBillRow {
  const book = bookOf(set);
  // These lookups are made once and shared by all rows that the returned function builds, so a
  // list should get one function rather than one per bill.
  const flagOf = pickingFlags(book);
  const sendingBillOf = sendingBills(book);
  return (bill) => {
    const flag = flagOf(bill);
    const wave = waveOf(set, bill);
    // A reservation shows only while the bill is in the state Picked. mergedFlag is 1 on both
    // sides of a merge: for a bill that went into another and for one that has parts. A bill that
    // was not updated shows its creation time as optime.
    return {
      ...ownerOf(set, book, bill),
      id: bill.id,
      billNo: bill.billno,
      billType: billTypeOf(bill),
      flag,
      flagName: set.say(flagNames[flag]),
      waveId: wave?.id ?? '',
      waveBillNo: wave?.billNo ?? '',
      waveRemark: wave?.remark ?? '',
      remark: bill.remark,
      shopId: bill.shopId,
      shopName: billNames(set, bill).shop,
      invId: bill.stockShopId,
      invName: nameOf(set, shops, bill.stockShopId),
      assignStaffId: wave?.assignStaffId ?? '',
      assignStaffName: nameOf(set, staff, wave?.assignStaffId),
      totalPlanNum: Number(bill.totalNum),
      totalActualNum: Number(sumOf(bill.lines.map(pickedNum))),
      reserveFlag:
        bill.marks.isReserved && flag === PickingBillFlag.Picked
          ? ReserveFlagEnum.Reserved
          : ReserveFlagEnum.Unreserved,
      mergedFlag: bill.marks.mergedInto || partsOf(book, bill).length ? 1 : 0,
      finalOutBillId: sendingBillOf(bill)?.id ?? '',
      createoptime: bill.createdAt,
      optime: bill.updatedAt || bill.createdAt,
    };
  };
}

/** Describes the goods of lines, of which `actualNum` pieces were picked. */
export function pickingGoods(reader: Reader): (line: BillLine, actualNum: string) => PickingGoods {
  const goodsOf = skuGoods(reader);
  const orderedSkuOf = orderedSkus(reader);
  // orderedSkuOf is spread after goodsOf, so its value wins where both give the same field.
  return (line, actualNum) => ({
    ...goodsOf(line),
    ...orderedSkuOf(line),
    detId: line.id,
    remark: line.remark,
    actualNum: Number(actualNum),
  });
}

export function pickingRecord(reader: Reader, bill: Bill): PickingBillRecord {
  const { set } = reader;
  // Read once for the whole bill. Each line then adds up the rows of its style, colour and size
  // without regard to location, so invNum can be more than its own location holds.
  const stock = stockOf(bookOf(set), { shopId: bill.stockShopId });
  const goodsOf = pickingGoods(reader);
  const details = bill.lines.map((line): PickingLine => {
    const { styleId, colorId, sizeId } = line;
    const locatId = locationIn('wmsLocatId', bill, line);
    // Undefined for a line that was not checked. The spread below then adds no verify fields,
    // which keeps "not checked" apart from a count of 0.
    const check = checkOf(line);
    return {
      ...goodsOf(line, pickedNum(line)),
      orderDetId: line.source?.lineId ?? '',
      planNum: Number(line.num),
      simpleConfirmed: isConfirmed(line),
      locatId,
      locatNames: locationName(set, locatId),
      invNum: Number(sumRows(stock, 'num', { styleId, colorId, sizeId })),
      // The codes of an open line are those that its form named.
      uniCode: 'actualNum' in line.extra ? line.uniCodes.join() : '',
      ...(check && { verifyNum: Number(check.num), verifyUniCodes: check.uniCodes }),
    };
  });
  return { ...pickingRows(set)(bill), details };
}

/** Several picking bills that are picked together. They are open until all of them are picked. */
export function joinedRecord([first, ...others]: PickingBillRecord[]): PickingBillRecord {
  // A single record is returned as it is. Callers must pass at least one, since an empty list
  // would give undefined here.
  if (!others.length) return first!;
  const all = [first!, ...others];
  // One bill in picking makes the whole picking: Picked and Picking give Picking. If none is being
  // picked, the state of the first bill stands for all.
  const { flag, flagName } = all.find((one) => one.flag === PickingBillFlag.Picking) ?? first!;
  // Fields that are not set below, such as the owner and the warehouse, are those of the first
  // record. Ids and bill numbers keep the same order, while a task shared by two bills is named
  // once in waveId.
  return {
    ...first!,
    flag,
    flagName,
    id: all.map(({ id }) => id).join(),
    billNo: all.map(({ billNo }) => billNo).join(),
    waveId: [...new Set(all.map(({ waveId }) => waveId))].join(),
    totalPlanNum: sumNumbers(all.map(({ totalPlanNum }) => totalPlanNum)),
    totalActualNum: sumNumbers(all.map(({ totalActualNum }) => totalActualNum)),
    details: all.flatMap(({ details }) => details),
  };
}
