import { BillState } from '@client/contract/bills';
import type { PurchaseByOrderBody } from '@client/contract/purchaseBills';
import { DEFAULT_LOCAT_ID } from '@client/contract/warehouse';
import { type Bill, type LineInput, skuKey } from '../../book/Bill';
import { skuText } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import type { TrackedLine } from '../../book/progress';
import { hasChanged, refuseChanged } from '../../book/refuseOutdated';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { Refusal } from '../../core/Refusal';
import { sumRows } from '../../core/sums';
import type { Wording } from '../../core/wording';
import { locations } from '../../seed/locations';
import { isInUse } from '../locations/isInUse';

/** The client gives a receipt up after a refusal with such an id, because the same receipt can never be stored. */
const finalRefusal = (set: AccountSet, msgId: string, reason: Wording) =>
  new Refusal(reason, -1, { msgId, error: set.say(reason) });

/** An order that a form has shown, and the lines that it sends. */
interface OpenedOrder {
  order: Bill;
  details: PurchaseByOrderBody['details'];
}

/**
 * Goods that were not ordered, and pieces beyond what an order line still has open, are refused. If less is open than the
 * form has shown, the refusal says who has received the rest meanwhile, and the form can load the order again.
 */
export function refuseSurplus(
  set: AccountSet,
  ordered: readonly TrackedLine[],
  lines: readonly LineInput[],
  opened?: OpenedOrder,
) {
  const stranger = lines.find((line) => !ordered.some((one) => skuKey(one) === skuKey(line)));
  if (stranger) {
    const sku = skuText(set, stranger);
    throw finalRefusal(set, 'purin_not_in_order', [
      `订单中没有该商品：${sku}`,
      `This is not on the order: ${sku}.`,
    ]);
  }
  for (const one of ordered) {
    const received = sumRows(
      lines.filter(({ source }) => source?.lineId === one.id),
      'num',
    );
    const isWithin = Math.abs(Number(received)) <= Math.abs(Number(one.open));
    if (received === '0' || (isWithin && Number(received) * Number(one.open) > 0)) continue;
    const sku = skuText(set, one);
    const reason: Wording = [
      `${sku} 超出未入库数量，最多可入库${one.open}件`,
      `${sku}: only ${one.open} still to receive.`,
    ];
    const shown = opened?.details.find(({ billid }) => String(billid) === one.id)?.originNum;
    if (opened && readFigure(shown) !== one.open && hasChanged(bookOf(set), opened.order))
      refuseChanged(set, opened.order, undefined, reason);
    throw finalRefusal(set, 'purin_over_delivery', reason);
  }
}

/** Refuses a disabled or pending order, and one of another provider. */
export function refuseOrder(set: AccountSet, order: Bill, { dwid }: PurchaseByOrderBody) {
  if (order.state === BillState.disabled) {
    throw finalRefusal(set, 'order_not_allow_unuserd', ['订单已作废', 'This order has been voided.']);
  }
  if (order.isPending) {
    throw finalRefusal(set, 'order_not_allow_warehousing', [
      '订单不能入库',
      'This order cannot be received yet.',
    ]);
  }
  if (dwid && String(dwid) !== order.partnerId) {
    throw finalRefusal(set, 'supplier_must_same_as_order', [
      '厂商必须与订单一致',
      'The supplier must be that of the order.',
    ]);
  }
}

/** Goods that are put on shelves need an existing location of the shop that receives them. */
export function refuseLocations(set: AccountSet, body: PurchaseByOrderBody, lines: readonly LineInput[]) {
  const { wmsLocatOnMode: mode, wmsLocatId } = body as { wmsLocatOnMode?: unknown; wmsLocatId?: unknown };
  if (!Number(mode)) return;
  if (lines.some(({ num }) => Number(num) < 0)) {
    throw finalRefusal(set, 'wms_locat_on_not_allow_negative_num', [
      '上架商品数量不能为负数',
      'Returned goods cannot be put on a shelf.',
    ]);
  }
  const shopId = stockShopOf(set, String(body.invid));
  for (const line of lines) {
    const id = String(line.extra['wmsLocatId'] ?? wmsLocatId ?? '');
    if (id === String(DEFAULT_LOCAT_ID)) continue;
    const location = set.table(locations).find(id);
    if (!id) throw finalRefusal(set, 'locatId_not_set', ['请选择库位', 'Choose a location for all goods.']);
    if (!location || !isInUse(set, location))
      throw finalRefusal(set, 'locat_deleted', ['库位已删除', 'This location has been deleted.']);
    if (location.invId !== shopId)
      throw finalRefusal(set, 'locat_inv_error', [
        '库位不属于收货门店',
        'This location belongs to another shop.',
      ]);
  }
}
