import type { BillCenterKind } from './BillCenterKind';
import { collectionCenterKind } from './collection/collectionCenterKind';
import { logisticsCenterKind } from './logistics/logisticsCenterKind';
import { purchaseCenterKind } from './purchase/purchaseCenterKind';
import { purchaseOrderCenterKind } from './purchase-order/purchaseOrderCenterKind';
import { requisitionCenterKind } from './requisition/requisitionCenterKind';
import { saleCenterKind } from './sale/saleCenterKind';
import { saleDeliverCenterKind } from './sale-deliver/saleDeliverCenterKind';
import { saleOrderCenterKind } from './sale-order/saleOrderCenterKind';

/** In the order in which the page's title offers them. Add a new kind here. */
export const billCenterKinds: readonly BillCenterKind[] = [
  saleCenterKind,
  saleOrderCenterKind,
  saleDeliverCenterKind,
  purchaseCenterKind,
  purchaseOrderCenterKind,
  requisitionCenterKind,
  collectionCenterKind,
  logisticsCenterKind,
];
