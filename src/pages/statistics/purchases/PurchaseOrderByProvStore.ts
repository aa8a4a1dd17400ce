/*
 * Lists purchase orders with one row per provider. PurchaseOrderGroupStore does the work, and
 * idParam 'dwid' makes it hand the id of a pressed row to the order details as dwid.
 */
import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchaseOrderGroupStore } from './PurchaseOrderGroupStore';

/** Purchase orders by provider. */
@injectable()
export class PurchaseOrderByProvStore extends PurchaseOrderGroupStore {
  constructor(api: PurchageSumApi) {
    super({ request: api.fetchPurchaseOrderByProvData, searched: 'provider', idParam: 'dwid' });
  }
}

export const PurchaseOrderByProvScreen = reportTab(PurchaseOrderByProvStore);
