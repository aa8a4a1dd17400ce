/*
 * Lists purchases with one row per provider. The constructor names only the request and the
 * grouping, and PurchageSumGroupStore supplies the rest of the report. Passing 'maindwid' as
 * filter removes the provider row from the filters, since the rows are providers already.
 */
import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchageSumGroupStore } from './PurchageSumGroupStore';

/** Purchases by provider. */
@injectable()
export class PurchageSumByProviderStore extends PurchageSumGroupStore {
  constructor(api: PurchageSumApi) {
    super({ request: api.fetchPurchageSumByProviderData, searched: 'provider', filter: 'maindwid' });
  }
}

export const PurchageSumByProviderView = reportTab(PurchageSumByProviderStore);
