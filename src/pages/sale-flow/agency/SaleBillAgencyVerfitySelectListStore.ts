/*
 * Loads the bills of one logistics company in a single page, keeps track of which are ticked and
 * adds up their amounts. setParam has to run before loading, since the request takes the company
 * from it. Ticks are kept by bill id, the same id that the rows use as key. Amounts are masked
 * only for display, while the sum is built from the bills' own values.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { hasSameMembers } from '@client/base/util/hasSameMembers';
import type { AgencyBill } from '@client/contract/billPayments';
import type { Id } from '@client/contract/session';
import { computed, makeObservable } from 'mobx';
import { round } from '@/billing/money/rounding';
import { DATA_AUTH_MASK } from '@/components/color-size-table/dataAuthMask';
import { PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

export interface AgencyBillChoiceParams {
  /** The logistics company. */
  logisDwid?: Id;
  /** The bills that are checked at first. */
  checkedIds?: readonly string[];
  /** `totalSum` has two decimals. */
  completeHanlder(bills: AgencyBill[], totalSum: string): void;
}

/** The bills that a logistics company has collected and not yet paid over. */
@injectable()
export class SaleBillAgencyVerfitySelectListStore extends PageTableBaseStore<AgencyBill> {
  /**
   * Kept after opening, because hasChanges compares the ticks with the checkedIds in it.
   */
  param: Pick<AgencyBillChoiceParams, 'logisDwid' | 'checkedIds'> = {};

  constructor(
    readonly api: SaleFlowApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    makeObservable(this);
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({ hidden: true, sortFilterHidden: true });
    // Rows are there to be ticked, so adding, searching, sorting and filtering are all turned off
    // above.
    this.isSelectMode = true;
  }

  setParam(param: typeof this.param = {}) {
    this.param = param;
    // Ticks are keys and not rows, so they can be set before the bills are loaded. No checkedIds
    // clears the ticks.
    this.list.checked.setKeys(param.checkedIds ?? [], true);
  }

  setUpFilterSearchData() {
    this.setFilterRows([]);
  }

  /** The first response has all bills. */
  protected async requestPage() {
    // Later pages are answered with an empty result and no request, as asking again would repeat
    // the same bills.
    return this.pageNo > 1 ? {} : this.api.fetchAgencyVerfitySelectList({ logisDwid: this.param.logisDwid });
  }

  getItemFormModel(bill: AgencyBill): TableListCellItem<AgencyBill> {
    const { t } = i18n;
    return {
      key: bill.id,
      originData: bill,
      header: { title: `#${bill.billno}` },
      contentItems: [
        { title: `${t('totalSum')}:`, titleValue: this.shownAmount(bill.finpayagency), isFigure: true },
        { title: `${t('date')}:`, titleValue: bill.prodate },
        { title: `${t('shop')}:`, titleValue: bill.shopname },
        { title: `${t('codLogisticsCompany')}:`, titleValue: bill.logisdwxxname },
        { title: `${t('customer')}:`, titleValue: bill.dwxxname },
        { title: `${t('agencyWaybillNo')}:`, titleValue: bill.logisbillno },
      ],
    };
  }

  /** The bills keep their amounts, which the receipt adds up. */
  shownAmount(amount: string): string {
    // Both rights are needed; lacking either one gives the mask.
    const mayBeSeen = this.bizParamsStore.isShowMoney() && this.bizParamsStore.isSalesshowmoney();
    return mayBeSeen ? this.bizParamsStore.moneyText(amount) : DATA_AUTH_MASK;
  }

  get hasChanges(): boolean {
    const loaded = this.rows.map(({ key }) => String(key));
    // Earlier ids that are not among the loaded rows don't count. With checkedIds 7 and 8 but only
    // 8 and 9 loaded, a tick on 8 alone is no change; otherwise the page would ask before leaving
    // though nobody touched it.
    const checkedBefore = this.param.checkedIds?.filter((id) => loaded.includes(id)) ?? [];
    return !hasSameMembers(
      this.selectItems.map(({ key }) => String(key)),
      checkedBefore,
    );
  }

  @computed get totalSum(): string {
    const amounts = this.selectItems.map(({ originData }) => numberOf(originData.finpayagency));
    // The leading 0 gives an empty selection something to add. decimalMath is used instead of +,
    // which would turn 0.1 and 0.2 into 0.30000000000000004. Amounts of 50.25 and 30.25 give
    // '80.50'.
    return round(decimalMath.plus(0, ...amounts), 2).toFixed(2);
  }
}
