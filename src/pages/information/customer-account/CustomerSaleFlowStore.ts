/*
 * Loads a customer's sale lines page by page and shapes each for a table row or a card. Shop and
 * period live in the scope of `situation`, which also loads the figures, so both cover the same
 * range. `getQuestion` turns the scope into a filter, `requestPage` adds the page and the
 * customer, and `getItemFormModel` prepares the rows that come back. `id` has to be set before the
 * first request.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { SaleFlowRow } from '@client/contract/customers';
import { runInAction } from 'mobx';
import type { ListQuestion } from '@/components/page-tableview/PageTableBaseStore';
import { PageTableExtBaseStore } from '@/components/page-tableview/PageTableExtBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { CustomerApi } from '@/core/api/CustomerApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { CustomerSituation } from '../customer-info/CustomerSituation';
import { HIDDEN_AMOUNT } from '../provider-info/providerFigures';

const { t } = i18n;

/**
 * A function, so the titles are translated when a store is made and not when the module loads.
 */
const saleFlowTabItem = () => [
  { dataIndex: 'billno', title: t('billNo'), width: 116 },
  { dataIndex: 'stylename', title: t('name'), width: 128 },
  { dataIndex: 'num', title: t('num'), width: 74, isFigure: true },
  { dataIndex: 'total', title: t('money'), width: 72, isFigure: true },
  { dataIndex: 'prodate', title: t('date'), width: 80 },
];

/** What a customer bought in a shop and period, one row per style on a bill, with the figures of the same. */
@injectable()
export class CustomerSaleFlowStore extends PageTableExtBaseStore<SaleFlowRow> {
  /** The customer. */
  id = '';
  readonly situation: CustomerSituation;

  constructor(
    readonly api: CustomerApi,
    readonly userStore: UserStore,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    // `situation` keeps company with a store still under construction: the three services are
    // assigned by now, but `id` is still empty.
    this.situation = new CustomerSituation(this, { days: 365, onlyManagersChoose: true });
    this.updateSearchConfig({ hidden: true });
    runInAction(() => {
      this.setMode('table');
      // Sorting is off for the columns because `getQuestion` sends an empty `sort`.
      this.columns = saleFlowTabItem().map((column) => ({ ...column, disableSort: true }));
    });
  }

  moveDatesOn(): boolean {
    return this.situation.scope.moveDatesOn();
  }

  protected getQuestion() {
    const { shopId, period, DateItem } = this.situation.scope;
    return { sort: {}, searchText: '', filter: { shopid: shopId, ...period }, dates: DateItem };
  }

  /**
   * The filter is spread last, so a key in it named like one above would replace the page or the
   * customer.
   */
  protected requestPage({ filter }: ListQuestion) {
    return this.api.fetchCustomerSaleFlow({
      curpageno: this.pageNo,
      pagesize: this.pageSize,
      dwid: this.id,
      ...filter,
    });
  }

  getItemFormModel(originData: SaleFlowRow): TableListCellItem<SaleFlowRow> {
    const { id, billno, stylename, num } = originData;
    // Table and card both show this `total`, so an amount that may not be seen is replaced in
    // both.
    const total = this.bizParamsStore.isSalesshowmoney() ? originData.total : HIDDEN_AMOUNT;
    const prodate = dateUtil.simpleStringFromDate(originData.prodate);
    return {
      key: id,
      originData,
      tableData: { billno, stylename, num, total, prodate },
      // A tablet whose user prefers cards shows these instead.
      header: { title: joinTexts([`#${billno}`, stylename], '  ') },
      contentItems: [
        { title: `${t('money')}:`, titleValue: this.bizParamsStore.moneyText(total), isFigure: true },
        { title: `${t('num')}:`, titleValue: num },
        { title: `${t('date')}:`, titleValue: originData.prodate },
      ],
    };
  }
}
