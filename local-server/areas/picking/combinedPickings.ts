/*
 * Answers the screens on which several picking bills of orders are combined. The picking bills are
 * first narrowed to those in the right state, turned into rows and filtered. The rows are then
 * grouped in one of two ways: by order, to list orders with their pickings, or by customer, shop
 * and address, to offer bills that can go together. Two further answers look into single bills or
 * orders and show how far each SKU is. Everything is worked out from the book on each call, and
 * nothing is written.
 */
import {
  type CombineGroup,
  type PickingBillRow,
  type PickingOrderRow,
  pickingBillOps,
} from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, PickingBillType, PickingOrderType } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { pickedNum, pickingBillKind } from '../../book/kinds/pickingBill';
import { saleKind } from '../../book/kinds/sale';
import { pickingFlags } from '../../book/picking/pickingState';
import { trackedLines } from '../../book/progress';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumOf } from '../../core/numbers';
import { matchingRows, pageOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { partners } from '../../seed/partners';
import { listedPickings, pickingsOf } from './pickingBills';
import { pickingSelection } from './pickingFilters';
import { billTypeOf, pickingRecord, pickingRows, sumNumbers } from './pickingRows';

/** One group per customer, shop and address. */
function groupsOf(rows: PickingBillRow[]): CombineGroup[] {
  // For customer 5, shop 2 and address X the key is `5_2_X`. A difference in the address text
  // alone, even one space, makes a separate group.
  const by = ({ bizOwnerId, shopId, address }: PickingBillRow) => [bizOwnerId, shopId, address].join('_');
  // No column is summed here: the grouping only collects the rows, and the totals are added up
  // below as numbers.
  return [...sumGroups(rows, { by, sum: [] }).values()].map(({ rows: bills }) => {
    // A group has at least one row, and its rows share these ids and the address, so the first can
    // speak for all.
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
  // Goods that are picked but not yet sent. Bills merged into another are left out, or their
  // pieces could count twice, once there and once in the bill that took them in. A line without a
  // source gets an empty line id and so adds to no order line.
  const waiting = book
    .validBills(pickingBillKind)
    .filter((bill) => !bill.marks.mergedInto && flagOf(bill) === PickingBillFlag.Picked)
    .flatMap(({ lines }) => lines)
    .map((line) => ({ lineId: line.source?.lineId ?? '', num: pickedNum(line) }));
  // `pickedNum` adds up the waiting lines that point to this order line. If two picked bills hold
  // 3 and 4 pieces of it, the result is 7; if none does, it is 0.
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

interface CombinableQuery {
  prePickMerge?: Id;
  orderTypeValue?: Id;
}

/** The picking bills of orders that can be combined, before they are picked or before they are sent. */
function combinablePickings(call: Call, { prePickMerge, orderTypeValue }: CombinableQuery): Bill[] {
  const book = bookOf(call.set);
  const flagOf = pickingFlags(book);
  // Combining before picking needs bills that are still prepared; combining before sending needs
  // bills that are picked. A missing `prePickMerge` becomes NaN and so means the second case.
  const flag = Number(prePickMerge) ? PickingBillFlag.Prepared : PickingBillFlag.Picked;
  // A picking bill made from a sale is for goods still owed on that sale. One whose source is not
  // found counts as not owed.
  const isOwed = ({ sourceId }: Bill) => book.find(sourceId)?.kind === saleKind;
  // Without a type both sorts pass. Otherwise two booleans are compared: the owed goods type keeps
  // owed bills only, and any other type keeps only those that are not owed.
  const isOfType = (bill: Bill) =>
    !orderTypeValue || isOwed(bill) === (Number(orderTypeValue) === PickingOrderType.owedGoods);
  return listedPickings(call).filter(
    (bill) => billTypeOf(bill) === PickingBillType.Order && flagOf(bill) === flag && isOfType(bill),
  );
}

/** One row per order that the picking bills are for. */
function orderRows(set: AccountSet, pickings: PickingBillRow[]): PickingOrderRow[] {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  // A set, because several lines of a picking bill usually come from the same order. Without it
  // the bill would be counted once per line in `billCount` and in the totals.
  const orderIdsOf = ({ id }: PickingBillRow) =>
    new Set(book.get(id).lines.flatMap(({ source }) => source?.billId ?? []));
  // One entry per pair of order and picking. A bill with three lines of order A and one of order B
  // gives two entries, and its whole planned and picked totals count in the rows of both orders.
  const entries = pickings.flatMap((picking) =>
    [...orderIdsOf(picking)].map((orderId) => ({ orderId, picking })),
  );
  // The map's keys are the order ids, so each group is turned back into its order here. `restNum`
  // comes from the open quantities of the order itself and not from the pickings.
  return [...sumGroups(entries, { by: ({ orderId }) => orderId, sum: [] })].map(([orderId, { rows }]) => {
    const order = book.get(orderId);
    return {
      id: order.id,
      billNo: order.billno,
      prodate: order.prodate,
      dwId: order.partnerId,
      dwName: nameOf(set, partners, order.partnerId),
      shopId: order.shopId,
      shopName: billNames(set, order).shop,
      remark: order.remark,
      billCount: rows.length,
      totalPlanNum: sumNumbers(rows.map(({ picking }) => picking.totalPlanNum)),
      totalActualNum: sumNumbers(rows.map(({ picking }) => picking.totalActualNum)),
      restNum: Number(sumOf(linesOf(order).map(({ open }) => open))),
    };
  });
}

export const combinedPickingAnswers = [
  answer(pickingBillOps.orders, (params, call) => {
    const { set } = call;
    const { jsonParam } = params;
    const { invId, timeStart, timeEnd } = jsonParam;
    const { filters } = pickingSelection<PickingBillRow>(set, 'createoptime');
    // Warehouse and time are conditions on the picking bills, so they must be applied before the
    // grouping by order. `pageOf` is told to ignore them below, since the order rows are not what
    // they describe.
    const made = matchingRows(
      combinablePickings(call, jsonParam).map(pickingRows(set)),
      { targetInvId: invId, timeStart, timeEnd },
      { filters },
    );
    // Before picking, an order with a single picking bill has nothing to combine and is dropped.
    // Before sending it stays in the list.
    const rows = orderRows(set, made).filter(
      ({ billCount }) => billCount > 1 || !Number(jsonParam.prePickMerge),
    );
    return pageOf(rows, params, {
      search: { keyWord: ['billNo', 'dwName'] },
      fields: { shopIds: 'shopId' },
      ignores: ['invId', 'hasPickedNum', 'prePickMerge', 'orderTypeValue', 'timeStart', 'timeEnd'],
      order: newestFirst,
    });
  }),
  answer(pickingBillOps.combinable, (params, call) => {
    const { includeSingle } = params.jsonParam;
    const rows = combinablePickings(call, params.jsonParam).map(pickingRows(call.set));
    // Groups must be built from all matching bills, so the page size of the request is replaced by
    // 0. Cutting a page first could split a group and make its `billCount` too low.
    const wanted = pageOf(
      rows,
      { ...params, pageSize: 0 },
      {
        search: { keyWord: ['bizOwnerName', 'billNo'] },
        fields: { shopIds: 'shopId' },
        filters: { invId: ({ invId }, id) => invId === stockShopOf(call.set, id) },
        ignores: ['prePickMerge', 'includeSingle', 'orderTypeValue'],
      },
    );
    // A group of one is shown only if `includeSingle` is set to a number other than 0.
    const groups = groupsOf(wanted.data.rows).filter(
      ({ billCount }) => billCount > 1 || Number(includeSingle),
    );
    // The count is that of the groups, not of the bills in them.
    return { data: { rows: groups, count: groups.length } };
  }),
  answer(pickingBillOps.goods, ({ pickingBillIds }, call) => {
    // `mainId` tells the caller which of the requested bills a row belongs to, as the goods of all
    // of them come in one list.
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
    // Each order is taken once, however many lines point to it; otherwise its SKUs would be listed
    // repeatedly. Lines without a source bill have added nothing to the ids.
    const orders = [...new Set(orderIds)].map((id) => bookOf(call.set).get(id));
    return { data: { rows: orderSkus(call.set, orders) } };
  }),
];
