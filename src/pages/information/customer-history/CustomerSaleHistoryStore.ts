/*
 * Narrows the general sales bill list to a single customer. The screen writes `routeParams`, and
 * `requestPage` reads them at the time of each request and adds the customer to the filter before
 * the base class fetches the page. The search box and the filter rows are replaced by a shorter
 * set that suits one customer.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import type { SaleBillRow } from '@client/contract/saleBills';
import { SearchPushType, SearchType } from '@/components/list-filter/filterRow';
import { pickerRow } from '@/components/list-filter/rowMakers';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { SaleBillListStore } from '@/pages/sale-flow/sale-bill-list/SaleBillListStore';
import { saleBillRow } from '@/pages/sale-flow/sale-bill-list/saleBillRow';

const { t } = i18n;

/** The sales bill list for one customer and all dates. */
@injectable()
export class CustomerSaleHistoryStore extends SaleBillListStore {
  /**
   * A plain field, so setting it starts no request by itself. It has to be set before the page is
   * requested.
   */
  routeParams: { dwid?: string } = {};

  constructor(
    bizParamsStore: BizParamsStore,
    userStore: UserStore,
    api: SaleFlowApi,
    @inject(LocalizationToken) localContext: LocalizationContextGetter,
    permissionSvc: PermissionSvc,
  ) {
    super(bizParamsStore, userStore, api, localContext, permissionSvc);
    // Asks for a bill number in the search box. It must follow `super`, because `this` can't be
    // used earlier.
    this.updateSearchConfig({ placeholder: t('inputOne', { name: t('billNo') }) });
  }

  setUpFilterSearchData(): void {
    // The date row starts with both ends open, so the list isn't limited to a period until the
    // user picks one.
    this.setFilterRows([
      { key: 'prodate', type: SearchType.SearchTypeDate, title: t('date'), start: '', end: '' },
      pickerRow('shopid', SearchPushType.SearchPushTypeShop, t('shop')),
      pickerRow('styleid', SearchPushType.SearchPushTypeMats, t('style')),
    ]);
  }

  getItemFormModel(bill: SaleBillRow) {
    return saleBillRow(bill, this);
  }

  /**
   * `dwid` is written after the spread, so a value of the same name in the filter can't replace
   * the customer of this screen. The question is copied, not changed, and the search and paging
   * values pass through as they are.
   */
  protected requestPage(question: ListQuestion) {
    return super.requestPage({
      ...question,
      filter: { ...question.filter, dwid: this.routeParams.dwid ?? '' },
    });
  }
}
