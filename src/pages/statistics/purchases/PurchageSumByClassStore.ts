import { injectable } from '@client/base/container/storeContainer';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchageSumGroupStore } from './PurchageSumGroupStore';

/** Purchases by class of goods. */
@injectable()
export class PurchageSumByClassStore extends PurchageSumGroupStore {
  constructor(api: PurchageSumApi) {
    super({ request: api.fetchPurchageSumByClass, searched: 'class', filter: 'classid' });
  }
}

export const PurchageSumByClassView = reportTab(PurchageSumByClassStore);
