/*
 * Lets a warehouse pick the goods that shops asked for in requisitions. The list gathers the
 * requisitions that point to the warehouse and their lines to pick. Creating checks the chosen
 * lines with chosenLines and posts them through createTasks, with each row becoming a transfer to
 * the shop that asked.
 */
import { type RequireGoodsPicking, requireGoodsPickingOps } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { PickingBillType } from '@client/contract/warehouse';
import { billNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { requisitionKind } from '../../book/kinds/requisition';
import type { Picking } from '../../book/picking/createPickings';
import { shopOfPlace } from '../../book/stockPlaces';
import { stockShopOf } from '../../book/stockShopOf';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { askedShopId } from '../requisitions/requisitions';
import { atTransferPrice } from '../requisitions/requisitionTransfers';
import { foundLine, linesToPick, ordersToPick } from './linesToPick';
import { joinedIds } from './pickingBills';
import { chosenLines, createTasks, nothingChosen } from './requestedPickings';

/** The requisitions that ask for the stock of a warehouse. */
function requisitionsTo({ set }: Call, invId: unknown) {
  // Both sides are resolved to the place that holds the stock, so a requisition to a shop that
  // sells from this warehouse is found as well.
  const warehouseId = stockShopOf(set, String(invId));
  return bookOf(set)
    .validBills(requisitionKind)
    .filter((bill) => stockShopOf(set, shopOfPlace(set, askedShopId(bill))) === warehouseId);
}

function postPickings(call: Call, request: RequireGoodsPicking) {
  requireRight(call);
  const { set } = call;
  const book = bookOf(set);
  book.refuseRepeat(request.hashkey);
  const linesOf = chosenLines(book, requisitionKind);
  const pickings = request.rows.map(({ billId, shopId, items }): Picking => {
    // A combined row names several requisitions in billId, separated by commas.
    const orders = String(billId)
      .split(',')
      .map((id) => book.get(id));
    // An item may come without its orderId. The requisition is then the one among those of the row
    // that has the line.
    const orderOf = (detId: Id) => orders.find(({ lines }) => lines.some(({ id }) => id === String(detId)));
    const lines = linesOf(
      items.map((item) => ({ ...item, orderId: item.orderId ?? orderOf(item.orderDetId)?.id ?? '' })),
    );
    if (!lines[0]) throw nothingChosen();
    const { id: sourceId, shopId: receiverId, remark } = lines[0].source;
    // The receiver is taken from the first line, so without this check the goods of another shop
    // would be sent there too.
    if (lines.some(({ source }) => source.shopId !== receiverId)) {
      throw new Refusal(['只能合并同一门店的要货单', 'A picking list sends goods to one shop.']);
    }
    // The receiver is a shop, so there is no partner. shopId is the sending side here, and the
    // lines are put at the transfer price instead of keeping that of the requisition.
    return {
      billType: PickingBillType.Transfer,
      sourceId,
      partnerId: '',
      receiverId,
      shopId: String(shopId),
      stockShopId: stockShopOf(set, String(shopId)),
      remark,
      lines: lines.map(({ line }) => atTransferPrice(set, line)),
    };
  });
  return createTasks(call, pickings, request);
}

export const requisitionPickingAnswers = [
  answer(requireGoodsPickingOps.list, (params, call) => {
    const { invId } = params.jsonParam ?? {};
    const linesOf = linesToPick(call, { warehouseId: invId ?? '' });
    const found = requisitionsTo(call, invId)
      .filter(isListedFor(call, requisitionKind))
      .flatMap((bill) => {
        const head = { ownerName: billNames(call.set, bill).shop };
        return linesOf(bill).map((item) => foundLine(bill, item, head));
      });
    // requisitionsTo has already chosen by warehouse, so invId must not be applied to the rows
    // again.
    const data = ordersToPick(call.set, found, params, {
      fields: { proDate: 'day' },
      ignores: ['invId'],
    });
    // Gives back the warehouse as it was asked for, not the stock shop it resolves to, so that the
    // client can return the row when it creates the picking.
    return { data: { ...data, rows: data.rows.map((row) => ({ ...row, invId: String(invId) })) } };
  }),
  answer(requireGoodsPickingOps.create, ({ jsonParam }, call) => ({
    data: { pickBillIds: joinedIds(postPickings(call, jsonParam).bills) },
  })),
];
