import { type RouteSamples } from './RouteSample';

export const purchaseSamples: RouteSamples = {
  PurchaseBillForm: {},
  PurchaseBillList: {},
  PurchaseOrderBillForm: {},
  PurchaseOrderBillList: {},
  PurchasePendingBillList: {},
};
