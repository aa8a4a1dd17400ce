/*
 * Keeps a cart of goods to buy again or return for each shop, and turns it into purchase orders
 * and return notices. Entries are added, shown and removed by the shop of the caller. Saving first
 * checks that all chosen entries are still in the cart, then stores the bills for each provider,
 * and only then removes the entries.
 */
import { type BillLineBody, CHANGED_MEANWHILE } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { replenishOps } from '@client/contract/replenish';
import type { Id } from '@client/contract/session';
import { type BillKind, skuKey } from '../../book/Bill';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saveBill } from '../../book/forms/saveBill';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { skus } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { ownShop } from '../goods/styleRecord';
import { replenishFigures } from './replenishFigures';

/**
 * Goods to buy again, or with a negative number to return. Each shop has one cart. An entry gets another id when it
 * changes, so that nobody orders or removes what they have not seen.
 */
export const cartEntries = defineTable<{
  id: string;
  shopId: string;
  dwId: string;
  matId: string;
  num: string;
}>('replenishCart', () => []);

export const cartLines = (call: Call) =>
  call.set
    .table(cartEntries)
    .all()
    .filter(({ shopId }) => shopId === ownShop(call));

/**
 * One missing id refuses the whole request, and so does an empty list. Entries of other shops do
 * not count as held.
 */
function refuseUnlessHeld(call: Call, detailIds: readonly Id[]) {
  const held = new Set(cartLines(call).map(({ id }) => id));
  if (detailIds.length && detailIds.every((id) => held.has(String(id)))) return;
  throw new Refusal(
    ['补货车已变化，请刷新后再保存', 'The cart has changed. Please load it again before you save.'],
    -1,
    { msgId: CHANGED_MEANWHILE },
  );
}

function skuOf({ set }: Call, matId: string) {
  const { styleid: styleId, colorid: colorId, sizeid: sizeId } = set.table(skus).get(matId);
  return { styleId, colorId, sizeId };
}

function billLine(call: Call, { matId, orderNum }: { matId: string; orderNum: number }): BillLineBody {
  const { styleId, colorId, sizeId } = skuOf(call, matId);
  return {
    mat_propdres_styleid: styleId,
    mat_propdres_colorid: colorId,
    mat_propdres_sizeid: sizeId,
    num: orderNum,
  };
}

const { purchase, purchaseOrder } = permissionMap;
const cartRight = purchase.replenish.addToCart;

export const replenishCartAnswers = [
  answer(replenishOps.addToCart, ({ jsonParam }, call) => {
    requireRight(call, cartRight);
    const entries = call.set.table(cartEntries);
    // All partners and SKUs are looked up before the cart is touched, so a lookup that throws
    // leaves it as it was.
    const added = jsonParam.map(({ matId, dwId, purePreNum }) => ({
      shopId: ownShop(call),
      dwId: call.set.table(partners).get(String(dwId)).id,
      matId: call.set.table(skus).get(String(matId)).id,
      num: String(purePreNum),
    }));
    for (const entry of added) {
      // Searched again for each entry, so a SKU that is sent twice ends up in the cart once, with
      // the last number. The provider is not compared: a shop has one entry per SKU, and another
      // provider replaces the first.
      const held = cartLines(call).find(({ matId }) => matId === entry.matId);
      // An unchanged entry keeps its id, so a colleague who has the cart open can still save it.
      if (held?.num === entry.num && held.dwId === entry.dwId) continue;
      if (held) entries.remove(held.id);
      entries.add(entry);
    }
    return {};
  }),
  answer(replenishOps.cart, (_, call) => {
    // Prepared once for the whole cart and then asked for each SKU.
    const figuresOf = replenishFigures(call, {}, 'sku');
    const rows = cartLines(call).map(({ id, shopId, dwId, matId, num }) => {
      const sku = skuOf(call, matId);
      const { style, color, size } = skuNames(call.set, sku);
      const { oweNum, availableInvNum } = figuresOf(skuKey(sku));
      return {
        detailId: id,
        dwId,
        dwName: nameOf(call.set, partners, dwId),
        styleId: style.id,
        styleCode: style.code,
        matId,
        invId: shopId,
        colorName: color,
        sizeName: size,
        oweNum,
        availableInvNum,
        orderNum: num,
      };
    });
    return { data: { rows } };
  }),
  answer(replenishOps.removeFromCart, ({ jsonParam: { detailId } }, call) => {
    requireRight(call, cartRight);
    refuseUnlessHeld(call, [detailId]);
    call.set.table(cartEntries).remove(String(detailId));
    return {};
  }),
  answer(replenishOps.saveCart, ({ jsonParam: orders, hashkey }, call) => {
    requireRight(call, purchaseOrder.add);
    // Comes before the check of the cart. After a successful save the entries are gone, and a
    // repeated request would otherwise be told that the cart has changed.
    bookOf(call.set).refuseRepeat(hashkey);
    const details = orders.flatMap((order) => order.details);
    // Checks the entries of all providers together before the first bill is stored.
    refuseUnlessHeld(
      call,
      details.map(({ detailId }) => detailId),
    );
    const rights = { add: purchaseOrder.add, pending: purchaseOrder.add };
    // The key belongs to the first bill, which stands for the whole cart.
    let unusedKey = hashkey;
    for (const { dwId, rem, details: chosen } of orders) {
      // Stores the lines of one direction as one bill. With 5 and -2 in the cart, direction 1
      // keeps the 5, while -1 turns the numbers into -5 and 2 and keeps the 2. A line with 0 gets
      // on neither bill.
      const save = (kind: BillKind, direction: 1 | -1) => {
        const lines = chosen
          .map((line) => billLine(call, { ...line, orderNum: direction * Number(line.orderNum) }))
          .filter(({ num }) => Number(num) > 0);
        // Without lines there is no bill, and the key stays free for the next one. A cart with
        // nothing but returns thus gives it to the notice.
        if (!lines.length) return;
        const body = { action: 'add' as const, remark: rem, details: lines, hashkey: unusedKey };
        saveBill(call, body, { kind, rights, partnerId: dwId, staffId: undefined });
        unusedKey = undefined;
      };
      save(purchaseOrderKind, 1);
      // A notice counts the announced goods without a sign.
      save(providerReturnNoticeKind, -1);
    }
    // Removed last, so an entry stays in the cart if storing a bill throws. Entries with 0 pieces
    // go as well.
    for (const { detailId } of details) call.set.table(cartEntries).remove(String(detailId));
    return {};
  }),
];
