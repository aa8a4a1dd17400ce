import type { PermissionNode } from '@client/contract/roles';
import type { AccountSet } from '../core/AccountSet';
import { type Caller, postIdsOf } from '../core/rights';
import type { Wording } from '../core/wording';
import { postRights, shops } from '../seed/organisation';
import type { BillKind } from './Bill';
import { collectionKind } from './kinds/collection';
import { customerReturnNoticeKind } from './kinds/customerReturnNotice';
import { customerReturnOrderKind } from './kinds/customerReturnOrder';
import { incomeExpenseKind } from './kinds/incomeExpense';
import { locationCountKind } from './kinds/locationCount';
import { locationMoveKind } from './kinds/locationMove';
import { otherStockOutKind } from './kinds/otherStockOut';
import { pickingBillKind } from './kinds/pickingBill';
import { providerReturnNoticeKind } from './kinds/providerReturnNotice';
import { purchaseKind } from './kinds/purchase';
import { purchaseOrderKind } from './kinds/purchaseOrder';
import { putAwayKind } from './kinds/putAway';
import { requisitionKind } from './kinds/requisition';
import { saleKind } from './kinds/sale';
import { saleDeliveryKind } from './kinds/saleDelivery';
import { saleOrderKind } from './kinds/saleOrder';
import { sampleLendingKind } from './kinds/sampleLending';
import { stockAdjustmentKind } from './kinds/stockAdjustment';
import { stockTakeKind } from './kinds/stockTake';
import { topUpKind } from './kinds/topUp';
import { transferInKind } from './kinds/transferIn';
import { transferOutKind } from './kinds/transferOut';

/** The kinds of bills that have data rights. A kind's `type` is the id of its function. */
export const restrictedKinds = [
  saleKind,
  saleOrderKind,
  saleDeliveryKind,
  purchaseKind,
  purchaseOrderKind,
  providerReturnNoticeKind,
  customerReturnNoticeKind,
  customerReturnOrderKind,
  transferOutKind,
  transferInKind,
  requisitionKind,
  stockTakeKind,
  stockAdjustmentKind,
  otherStockOutKind,
  sampleLendingKind,
  pickingBillKind,
  putAwayKind,
  locationMoveKind,
  locationCountKind,
  collectionKind,
  topUpKind,
  incomeExpenseKind,
];

const SALES = 'sales';
const WAREHOUSES = 'warehouses';

/** The sub-departments of these are the shops and the warehouses. */
const departments: { id: string; name: Wording }[] = [
  { id: SALES, name: ['销售部', 'Sales'] },
  { id: WAREHOUSES, name: ['仓储部', 'Warehouse'] },
];

const departmentOf = (set: AccountSet, shopId: string) =>
  set.table(shops).find(shopId)?.isWarehouse === '1' ? WAREHOUSES : SALES;

/** A post sees everything until its data rights are saved. A shop added since then follows its department. */
function isGranted(set: AccountSet, postId: string, target: string | number, id: string) {
  const saved = set.table(postRights).find(postId)?.dataRights[target];
  return !saved || Boolean(saved[id] ?? saved[departmentOf(set, id)]);
}

/** The data rights to store for one function. */
export const grantsOf = (set: AccountSet, grantedIds: string[]) =>
  Object.fromEntries(
    [...departments, ...set.table(shops).all()].map(({ id }) => [id, grantedIds.includes(id)]),
  );

/** The department tree of a function, with the post's grants checked. */
export function departmentsOfPost(set: AccountSet, postId: string, target: string): PermissionNode[] {
  const node = (id: string, name: string) => ({
    id,
    name,
    checked: Number(isGranted(set, postId, target, id)),
  });
  return departments.map(({ id, name }) => ({
    ...node(id, set.say(name)),
    children: set
      .table(shops)
      .all()
      .filter((shop) => departmentOf(set, shop.id) === id)
      .map((shop) => node(shop.id, shop.name)),
  }));
}

/** A filter for the bills or lines of a list: it passes those of the shops that any post of the user is granted. */
export function isListedFor(caller: Caller, kind: BillKind) {
  const postIds = postIdsOf(caller);
  return ({ shopId }: { shopId: string }) =>
    postIds.some((id) => isGranted(caller.set, id, kind.type, shopId));
}
