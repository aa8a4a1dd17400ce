import { injectable } from '@client/base/container/storeContainer';
import { override } from 'mobx';
import type { ReportParams } from '@/components/report/ReportParams';
import { goods } from '@/components/report/reportHeads';
import { reportTab } from '@/components/report/reportTab';
import { PurchageSumApi } from '@/core/api/PurchageSumApi';
import { PurchaseOrderGroupStore } from './PurchaseOrderGroupStore';

/** Purchase orders by style. */
@injectable()
export class PurchaseOrderByStyleStore extends PurchaseOrderGroupStore {
  constructor(api: PurchageSumApi) {
    super({
      request: api.fetchPurchaseOrderByStyleData,
      head: goods('code', 'name', 'fileid'),
      idParam: 'styleid',
    });
  }

  /** Intended: a period and a shop are taken over from any page, not only from the statistics. */
  @override setRouteParam(params: ReportParams = {}): void {
    super.setRouteParam(params);
    this.setParam(params.prodate1, params.prodate2, params.shopId, params.shopName);
  }
}

export const PurchaseOrderByStyleScreen = reportTab(PurchaseOrderByStyleStore);
