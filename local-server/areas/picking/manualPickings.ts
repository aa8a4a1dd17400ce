/*
 * Turns a picking that a user enters by hand into a picking bill. The type of picking comes first,
 * as it decides which right is needed. The entered rows are then netted to one line per SKU, the
 * shop and the receiver are looked up, and the result goes to `createPickings` as a single
 * picking. Each check refuses by throwing before that last call, so a refused entry creates
 * nothing here.
 */
import { permissionMap } from '@client/contract/permissions';
import type { ManualPicking } from '@client/contract/pickingBills';
import { PickingBillType } from '@client/contract/warehouse';
import { type Bill, type LineInput, skuKey } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { codesOf, readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { pricedLine } from '../../book/lines';
import { createPickings } from '../../book/picking/createPickings';
import { purchasePrice } from '../../book/purchasePrice';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { type Right, requireRight } from '../../core/rights';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { atTransferPrice } from '../requisitions/requisitionTransfers';

const { addReturn, addTransfer, addOther } = permissionMap.warehouse.picking;

/** The kinds of picking that are entered by hand. */
const rightsByType: Partial<Record<number, Right>> = {
  [PickingBillType.ReturnFactory]: addReturn,
  [PickingBillType.Transfer]: addTransfer,
  [PickingBillType.Other]: addOther,
};

/**
 * One line per SKU. A quantity below 0 takes pieces of the same SKU off the bill: nothing can be picked that comes in.
 */
function linesToPick(set: AccountSet, items: ManualPicking['items']): LineInput[] {
  const entered = items
    // Other charges have no colour.
    .filter(({ colorId }) => Number(colorId))
    .map(({ styleId, colorId, sizeId, planNum, uniCodes }) => ({
      styleId: String(styleId),
      colorId: String(colorId),
      sizeId: String(sizeId),
      num: readFigure(planNum),
      codes: codesOf(uniCodes),
    }));
  // Rows of the same SKU are netted: 5 and -2 leave 3 to pick. If only -2 is entered the whole
  // entry is refused, and 2 with -2 makes 0, which drops the line without a message.
  return [...sumGroups(entered, { by: skuKey, sum: ['num'] }).values()].flatMap(({ num, rows }) => {
    const { code } = set.table(styles).get(rows[0].styleId);
    if (Number(num) < 0) {
      throw new Refusal([
        `${code}的退货数量大于拿货数量，无法拣货`,
        `${code}: more pieces are returned than taken, so there is nothing to pick.`,
      ]);
    }
    if (!Number(num)) return [];
    const isTaken = (row: (typeof rows)[0]) => Number(row.num) > 0;
    const returned = rows.filter((row) => !isTaken(row)).flatMap(({ codes }) => codes);
    // Codes are netted like the quantities: a code that is on both a taken and a returned row is
    // left off the line. Rows with quantity 0 count as returned here.
    const taken = rows.filter(isTaken).flatMap(({ codes }) => codes);
    const cost = purchasePrice(set, rows[0]);
    // The first row supplies the SKU, but its own quantity is replaced by the net one. The
    // purchase price serves as both price and cost; for a transfer the line is priced again later.
    return {
      ...pricedLine(rows[0], { num, price: cost, cost }),
      uniCodes: taken.filter((one) => !returned.includes(one)),
    };
  });
}

export function postManualPicking(call: Call, body: ManualPicking): Bill {
  const { set, session } = call;
  const billType = Number(body.billType) as PickingBillType;
  const right = rightsByType[billType];
  // A type without an entry in the table above has no right to ask for, so it must be turned away
  // before `requireRight`.
  if (!right) throw new Refusal(['不支持的拣货类型', 'This kind of picking cannot be entered by hand.']);
  requireRight(call, right);
  if (body.action === 'edit') {
    throw new Refusal([
      '拣货单不能修改，请取消后重新录入',
      "A picking list can't be changed. Cancel it and enter a new one.",
    ]);
  }
  const lines = linesToPick(set, body.items);
  if (!lines.length) throw new Refusal(['请录入商品', 'Add goods.']);
  // An empty or zero shop id falls through to the next choice, and at last to the department of
  // the staff member who is logged in.
  const shopId = set
    .table(shops)
    .get(String(body.shopId || body.shopid || set.table(staff).get(session.login.staffId).depid)).id;
  const receiverId = String(body.receiverId ?? '');
  const isTransfer = billType === PickingBillType.Transfer;
  if (isTransfer) set.table(shops).get(receiverId);
  // The receiver means different things: for a transfer it is a shop and is kept as `receiverId`,
  // with `partnerId` empty; for the other types it is a partner and goes into `partnerId`.
  const picking = {
    billType,
    shopId,
    stockShopId: stockShopOf(set, shopId),
    // Users who may not see providers name none.
    partnerId: !isTransfer && receiverId ? set.table(partners).get(receiverId).id : '',
    ...(isTransfer && { receiverId }),
    remark: body.remark ?? '',
    lines: isTransfer ? lines.map((line) => atTransferPrice(set, line)) : lines,
  };
  const options = { pickerId: String(body.assignStaffId ?? '') };
  const submission = { ...authorOf(call), hashkey: body.hashkey };
  // Exactly one picking is passed in, so the first bill that comes back is the one made from it.
  return createPickings(bookOf(set), set, [picking], submission, options)[0]!;
}
