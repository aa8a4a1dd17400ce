/*
 * Keeps which lines of sale orders and sales are approved for picking. Requests name lines only,
 * so `billsWith` first finds the bills that hold them, and the approval is then stored as a list
 * of line ids in the marks of each bill. Withdrawing is refused while one of the lines is being
 * picked. A setting of the warehouse tells the client whether approval is needed at all.
 */
import { waitingOrderOps } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { authorOf } from '../../book/journal';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { trackedLines } from '../../book/progress';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { staff } from '../../seed/organisation';

/** Whether the lines of orders are picked only once they have been approved. */
export const needsLineApproval = (set: AccountSet, warehouseId: string) =>
  set.param('wms_audit_order_lines', warehouseId) === '1';

/** The bills that hold the lines, each with the ids of its own. */
function billsWith({ set }: Call, lineIds: Id[]): [Bill, string[]][] {
  // Ids may arrive as numbers, while lines hold texts, so they are converted before comparing. Ids
  // that are on no valid bill are passed over silently.
  const wanted = new Set(lineIds.map(String));
  return bookOf(set)
    .validBills(saleOrderKind, saleKind)
    .map((bill): [Bill, string[]] => [bill, bill.lines.map(({ id }) => id).filter((id) => wanted.has(id))])
    .filter(([, ids]) => ids.length);
}

function approve(call: Call, lineIds: Id[]) {
  requireRight(call);
  for (const [{ id, marks }, ids] of billsWith(call, lineIds)) {
    // Joins the earlier approvals with the new ones, each id once: a and b, then b and c, give a,
    // b and c. Approving a line again therefore changes nothing in the list.
    const approvedLineIds = [...new Set([...(marks.approvedLineIds ?? []), ...ids])];
    bookOf(call.set).mark(id, { approvedLineIds }, authorOf(call));
  }
  return {};
}

function withdrawApproval(call: Call, lineIds: Id[]) {
  requireRight(call);
  const book = bookOf(call.set);
  const bills = billsWith(call, lineIds);
  const linesOf = trackedLines(book);
  const isBeingPicked = ([bill, ids]: [Bill, string[]]) =>
    linesOf(bill).some(({ id, reserved }) => ids.includes(id) && reserved !== '0');
  // All bills are checked before the first mark is written. A single reserved line thus refuses
  // the whole request, and no bill loses its approvals halfway.
  if (bills.some(isBeingPicked)) {
    throw new Refusal(['已在拣货的明细不能取消审核', 'Lines that are being picked keep their approval.']);
  }
  for (const [{ id, marks }, ids] of bills) {
    const approvedLineIds = marks.approvedLineIds?.filter((approved) => !ids.includes(approved));
    book.mark(id, { approvedLineIds }, authorOf(call));
  }
  return {};
}

export const orderApprovalAnswers = [
  answer(waitingOrderOps.settings, ({ jsonParam }, { set, session }) => {
    const shopId = jsonParam?.targetInvId ?? set.table(staff).get(session.login.staffId).depid;
    // Approval is set per stock-keeping shop, so the shop is first mapped to the one that holds
    // its stock.
    const needsApproval = needsLineApproval(set, stockShopOf(set, String(shopId)));
    return {
      data: { param: { auditEnd: needsApproval ? 1 : 0, pickingRequireOrderAudit: needsApproval ? 2 : 0 } },
    };
  }),
  answer(waitingOrderOps.approve, ({ jsonParam }, call) => approve(call, jsonParam.orderDetIds)),
  answer(waitingOrderOps.withdrawApproval, ({ jsonParam }, call) =>
    withdrawApproval(call, jsonParam.orderDetIds),
  ),
];
