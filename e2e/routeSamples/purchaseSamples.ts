import { type RouteSamples } from './RouteSample';

export const purchaseSamples: RouteSamples = {
  PurchasePendingBillList: {},
};
