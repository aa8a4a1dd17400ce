/*
 * Answers the list of orders, or of sales with owed goods, that wait to be picked from a
 * warehouse. The order type, the shop and the warehouse choose the bills and shape their lines
 * first. The remaining filters, the grouping into orders and the paging request then go to
 * ordersToPick. The orders that come back finally get the warehouse, a flag for whether they can
 * be picked whole and a tag for cancelled deliveries.
 */
import { BillState } from '@client/contract/bills';
import { type WaitingLine, type WaitingOrdersFilter, waitingOrderOps } from '@client/contract/ordersToPick';
import { PickingBillFlag, PickingOrderType } from '@client/contract/warehouse';
import { skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { goodsAtLocations } from '../../book/goodsAtLocations';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { stockShopOf } from '../../book/stockShopOf';
import { answer, type Call, type Received } from '../../core/answer';
import { periodFilters } from '../../core/periodFilters';
import { containsText } from '../../core/selectRows';
import { locationName } from '../../seed/locations';
import { payFlagOf } from '../sales/owedBills';
import {
  type FoundLine,
  foundLine,
  linesToPick,
  ordersToPick,
  partnerOf,
  skusWithBarcode,
} from './linesToPick';

/**
 * Each key is a field of the request, and its function tells whether a line passes for the value
 * sent.
 */
type Filters = Partial<
  Record<keyof WaitingOrdersFilter, (line: FoundLine<WaitingLine>, value: string) => boolean>
>;

/** The ids of the orders of which a delivery was cancelled. */
const cancelledDeliveries = (book: Book): ReadonlySet<string> =>
  new Set(
    book
      .bills(saleKind, saleDeliveryKind)
      .filter(({ state }) => state === BillState.disabled)
      .flatMap(({ lines }) => lines.flatMap(({ source }) => source?.billId ?? [])),
  );

function waitingLines(call: Call, filter: Partial<WaitingOrdersFilter>): FoundLine<WaitingLine>[] {
  const { set } = call;
  const book = bookOf(set);
  // A missing order type becomes NaN here, which is not owedGoods, so sale orders are listed.
  const orderType = Number(filter.orderType) as PickingOrderType;
  const kind = orderType === PickingOrderType.owedGoods ? saleKind : saleOrderKind;
  const warehouseId = filter.targetInvId ?? '';
  const linesOf = linesToPick(call, { warehouseId, locationIds: filter.specifiedLocatIds });
  const goods = goodsAtLocations(book, stockShopOf(set, String(warehouseId)));
  // The shop whose bills are listed can differ from the warehouse that the goods come from. An
  // empty invId means the warehouse itself.
  const wantedInv = stockShopOf(set, String(filter.invId || warehouseId));
  return book
    .validBills(kind)
    .filter(({ stockShopId }) => stockShopId === wantedInv)
    .filter(isListedFor(call, kind))
    .flatMap((bill) => {
      // Worked out once per bill, as all its lines share the partner and the payment state.
      const head = { ownerName: partnerOf(set, bill)?.name ?? '', payStatus: payFlagOf(book, bill) };
      return linesOf(bill).map((line) => {
        // Names only locations that hold more than 0 pieces of the line's SKU.
        const locatNames = goods
          .filter((one) => skuKey(one) === skuKey(line) && Number(one.num) > 0)
          .map(({ locationId }) => locationName(set, locationId));
        const changeSku = Boolean(bill.marks.skuChanges?.[line.orderDetId]);
        return foundLine(bill, { ...line, orderType, changeSku, locatNames }, head);
      });
    });
}

/**
 * A partner that is not found, or lacks the field, counts as empty text, so its lines fail a
 * filter for a type or a phone number instead of raising an error.
 */
function filtersOf({ set }: Call): Filters {
  const partnerField = (field: 'phone' | 'typeid') => (line: FoundLine<WaitingLine>) =>
    partnerOf(set, line.bill)?.[field] ?? '';
  return {
    dwid: ({ bill }, id) => bill.partnerId === id,
    dwPhone: (line, phone) => partnerField('phone')(line).includes(phone),
    dwTypeIds: (line, ids) => ids.split(',').includes(partnerField('typeid')(line)),
    barcode: ({ item }, barcode) => skusWithBarcode(set, barcode).has(skuKey(item)),
    // The options are numbered one higher than the states: option 1 finds payStatus 0.
    payStatus: (line, option) => line.payStatus === Number(option) - 1,
    // Tab '1' keeps the approved lines, and other values keep those that are not approved.
    auditTabValue: ({ bill, item }, tab) =>
      Boolean(bill.marks.approvedLineIds?.includes(item.orderDetId)) === (tab === '1'),
  };
}

function waitingOrders(call: Call, params: Received<{ jsonParam?: Partial<WaitingOrdersFilter> }>) {
  const { set } = call;
  const filter = params.jsonParam ?? {};
  const found = waitingLines(call, filter);
  // The ignored fields were already used by waitingLines to choose bills and stock, so they must
  // not be matched against the lines again.
  const { rows, count } = ordersToPick(set, found, params, {
    fields: { sellerIds: 'sellerId' },
    filters: {
      ...filtersOf(call),
      billNo: ({ orderNo }, text) => containsText(orderNo, text),
      ...periodFilters('day'),
    },
    ignores: ['targetInvId', 'invId', 'orderType', 'specifiedLocatIds'],
  });
  // The whole set of order ids is built from the book, not one lookup per row, and the rows below
  // only ask whether an id is in it.
  const withCancelled = bookOf(set).cached(cancelledDeliveries);
  const invId = stockShopOf(set, String(filter.targetInvId ?? ''));
  // An order is whole only if each of its listed lines is covered: a line with 5 planned and 3
  // pickable makes it Partial. One line from an order with a cancelled delivery is enough for the
  // tag.
  return {
    count,
    rows: rows.map((order) => ({
      ...order,
      invId,
      wholePickable: order.items.every(({ planNum, pickableNum }) => pickableNum >= planNum)
        ? (PickingBillFlag.All as const)
        : (PickingBillFlag.Partial as const),
      deliverCancelTag: order.items.some(({ orderId }) => withCancelled.has(orderId))
        ? (1 as const)
        : (0 as const),
    })),
  };
}

export const waitingOrderAnswers = [
  answer(waitingOrderOps.list, (params, call) => ({ data: waitingOrders(call, params) })),
];
