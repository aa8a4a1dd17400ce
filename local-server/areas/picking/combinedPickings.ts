import { type CombineGroup, type PickingBillRow, pickingBillOps } from '@client/contract/pickingBills';
import { PickingBillFlag, PickingBillType, PickingOrderType } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { pickedNum, pickingBillKind } from '../../book/kinds/pickingBill';
import { saleKind } from '../../book/kinds/sale';
import { pickingFlags } from '../../book/picking/pickingState';
import { trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { pageOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { currentPickings, pickingsOf } from './pickingBills';
import { pickingRecord, pickingRows } from './pickingRows';

const sumNumbers = (nums: number[]) => Number(sumOf(nums.map(String)));

/** One group per customer, shop and address. */
function groupsOf(rows: PickingBillRow[]): CombineGroup[] {
  const by = ({ bizOwnerId, shopId, address }: PickingBillRow) => [bizOwnerId, shopId, address].join('_');
  return [...sumGroups(rows, { by, sum: [] }).values()].map(({ rows: bills }) => {
    const { bizOwnerId, bizOwnerName, shopId, shopName, address } = bills[0];
    return {
      bizOwnerId,
      bizOwnerName,
      shopId,
      shopName,
      // The service stores addresses as texts only.
      addressId: '',
      address,
      billCount: bills.length,
      totalPlanNum: sumNumbers(bills.map(({ totalPlanNum }) => totalPlanNum)),
      totalActualNum: sumNumbers(bills.map(({ totalActualNum }) => totalActualNum)),
      combineDetails: bills.map(({ id, billNo, optime, ...bill }) => ({
        pickingBillId: id,
        pickingBillNo: billNo,
        reserveFlag: bill.reserveFlag,
        assignStaffId: bill.assignStaffId,
        assignStaffName: bill.assignStaffName,
        flag: bill.flag,
        totalPlanNum: bill.totalPlanNum,
        totalActualNum: bill.totalActualNum,
        pickFinishTime: optime,
      })),
    };
  });
}

/** How far the SKUs of orders are. */
function orderSkus(set: AccountSet, orders: Bill[]) {
  const book = bookOf(set);
  const flagOf = pickingFlags(book);
  const waiting = book
    .validBills(pickingBillKind)
    .filter((bill) => !bill.marks.mergedInto && flagOf(bill) === PickingBillFlag.Picked)
    .flatMap(({ lines }) => lines)
    .map((line) => ({ lineId: line.source?.lineId ?? '', num: pickedNum(line) }));
  return orders.flatMap(trackedLines(book)).map((line) => {
    const { style, color, size } = skuNames(set, line);
    return {
      styleCode: style.code,
      colorId: line.colorId,
      color,
      sizeId: line.sizeId,
      size,
      pendingNum: Number(line.open),
      deliveredNum: Number(line.delivered),
      pickedNum: Number(sumRows(waiting, 'num', { lineId: line.id })),
    };
  });
}

export const combinedPickingAnswers = [
  answer(pickingBillOps.combinable, (params, { set }) => {
    const { prePickMerge, includeSingle, orderTypeValue } = params.jsonParam;
    const book = bookOf(set);
    const flag = Number(prePickMerge) ? PickingBillFlag.Prepared : PickingBillFlag.Picked;
    const isOfType = ({ sourceId }: Bill) => {
      const isOwed = book.find(sourceId)?.kind === saleKind;
      return !orderTypeValue || isOwed === (Number(orderTypeValue) === PickingOrderType.owedGoods);
    };
    const rows = currentPickings(set)
      .filter(isOfType)
      .map(pickingRows(set))
      .filter((row) => row.billType === PickingBillType.Order && row.flag === flag);
    const wanted = pageOf(
      rows,
      { ...params, pageSize: 0 },
      {
        search: { keyWord: ['bizOwnerName', 'billNo'] },
        fields: { shopIds: 'shopId' },
        ignores: ['prePickMerge', 'includeSingle', 'orderTypeValue'],
      },
    );
    const groups = groupsOf(wanted.data.rows).filter(
      ({ billCount }) => billCount > 1 || Number(includeSingle),
    );
    return { data: { rows: groups, count: groups.length } };
  }),
  answer(pickingBillOps.goods, ({ pickingBillIds }, call) => {
    const rows = pickingsOf(call, pickingBillIds).flatMap((bill) =>
      pickingRecord(call, bill).details.map(({ matId, styleCode, color, size, planNum, actualNum }) => ({
        mainId: bill.id,
        matId,
        styleCode,
        color,
        size,
        planNum,
        actualNum,
      })),
    );
    return { data: { rows } };
  }),
  answer(pickingBillOps.orderSkus, ({ orderId }, { set }) => ({
    data: { rows: orderSkus(set, [bookOf(set).get(orderId)]) },
  })),
  answer(pickingBillOps.orderSkusOfPicking, ({ pickingBillId }, call) => {
    const orderIds = pickingsOf(call, pickingBillId).flatMap(({ lines }) =>
      lines.flatMap(({ source }) => source?.billId ?? []),
    );
    const orders = [...new Set(orderIds)].map((id) => bookOf(call.set).get(id));
    return { data: { rows: orderSkus(call.set, orders) } };
  }),
];
