import { permissionMap } from '@client/contract/permissions';
import type { ManualPicking } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { codesOf, readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { pricedLine } from '../../book/lines';
import { createPickings } from '../../book/picking/createPickings';
import { stockShopOf } from '../../book/stockShopOf';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { type Right, requireRight } from '../../core/rights';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';

const { addReturn, addTransfer, addOther } = permissionMap.warehouse.picking;

/** The kinds of picking that are entered by hand. */
const rightsByType: Partial<Record<number, Right>> = {
  [PickingBillType.ReturnFactory]: addReturn,
  [PickingBillType.Transfer]: addTransfer,
  [PickingBillType.Other]: addOther,
};

export function postManualPicking(call: Call, body: ManualPicking): Bill {
  const { set, session } = call;
  const billType = Number(body.billType) as PickingBillType;
  const right = rightsByType[billType];
  if (!right) throw new Refusal(['不支持的拣货类型', 'This kind of picking cannot be entered by hand.']);
  requireRight(call, right);
  if (body.action === 'edit') {
    throw new Refusal([
      '拣货单不能修改，请取消后重新录入',
      "A picking list can't be changed. Cancel it and enter a new one.",
    ]);
  }
  // Other charges have no colour and are not picked.
  const items = body.items.filter(({ colorId }) => Number(colorId));
  if (!items.length || items.some(({ planNum }) => Number(readFigure(planNum)) <= 0)) {
    throw new Refusal(['请录入数量大于0的商品', 'Add goods with quantities above 0.']);
  }
  const shopId = set
    .table(shops)
    .get(String(body.shopId || body.shopid || set.table(staff).get(session.login.staffId).depid)).id;
  const receiverId = String(body.receiverId ?? '');
  const isTransfer = billType === PickingBillType.Transfer;
  if (isTransfer) set.table(shops).get(receiverId);
  const lines = items.map(({ styleId, colorId, sizeId, planNum, uniCodes }) => {
    const { purprice } = set.table(styles).get(String(styleId));
    const sku = { styleId: String(styleId), colorId: String(colorId), sizeId: String(sizeId) };
    const line = pricedLine(sku, { num: readFigure(planNum), price: purprice, cost: purprice });
    return { ...line, uniCodes: codesOf(uniCodes) };
  });
  const picking = {
    billType,
    shopId,
    stockShopId: stockShopOf(set, shopId),
    // Users who may not see providers name none.
    partnerId: !isTransfer && receiverId ? set.table(partners).get(receiverId).id : '',
    ...(isTransfer && { receiverId }),
    remark: body.remark ?? '',
    lines,
  };
  const options = { pickerId: String(body.assignStaffId ?? '') };
  const submission = { ...authorOf(call), hashkey: body.hashkey };
  return createPickings(bookOf(set), set, [picking], submission, options)[0]!;
}
