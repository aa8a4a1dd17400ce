import { injectable } from '@client/base/container/storeContainer';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { CustomerApi } from '@/core/api/CustomerApi';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { PurchaseFlowStore } from '../customer-history/PurchaseFlowStore';
import { CustomerSituation } from '../customer-info/CustomerSituation';

/** A customer's bill lines in a shop and period, with the figures of the same. */
@injectable()
export class CustomerSaleFlowStore extends PurchaseFlowStore {
  readonly situation: CustomerSituation;

  constructor(
    saleApi: SaleFlowApi,
    bizParamsStore: BizParamsStore,
    readonly api: CustomerApi,
    readonly userStore: UserStore,
  ) {
    super(saleApi, bizParamsStore);
    this.situation = new CustomerSituation(this, { days: 365 });
    this.updateSearchConfig({ hidden: true });
  }

  protected getQuestion(): ListQuestion {
    const { shopId, period } = this.situation.scope;
    return { sort: {}, searchText: '', filter: { shopid: shopId, ...period } };
  }
}
