/*
 * Feeds the waybill list: it sets up title, search, sorting and filter, asks the server for a page
 * and turns each bill into a row. The base class holds the list's state and supplies the question
 * that `requestPage` translates for the API. Each row carries its bill as `originData`, from which
 * the list page reads the ids to open.
 */
import { inject, injectable } from '@client/base/container/storeContainer';
import { type LocalizationContextGetter, LocalizationToken } from '@client/base/i18n/localization';
import type { LogisticsBill } from '@client/contract/logistics';
import { DEFAULT_SORT, sortItemsOf } from '@client/vek-component/list/sortItems';
import { todayRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { LogisticsApi } from '../LogisticsApi';

@injectable()
export class LogisticsBillListStore extends PageTableBaseStore<LogisticsBill> {
  /** Only bills of this `ServerBillType`. */
  protected readonly billType?: string;

  /**
   * `LocalizationContextGetter` is only a type and doesn't exist at run time, so the container
   * needs the token to find it.
   */
  constructor(
    private readonly api: LogisticsApi,
    protected readonly bizParamsStore: BizParamsStore,
    @inject(LocalizationToken) protected readonly localContext: LocalizationContextGetter,
  ) {
    super();
    const { t } = this.localContext();
    this.title = t('_logistics.list');
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({ placeholder: t('_logistics.searchWaybill') });
    this.sortItems = sortItemsOf([
      [DEFAULT_SORT, t('default')],
      ['optime', t('date')],
      ['customerName', t('customer')],
      ['providerName', t('logisticsCompany')],
    ]);
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([todayRow()]);
  }

  /**
   * Later spreads win: a sort key overrides a common parameter of the same name, and a filter key
   * overrides `searchKey` or `billType`. `billType` is read on each request and stays undefined
   * unless a subclass sets it.
   */
  protected requestPage({ sort, searchText: searchKey, filter }: ListQuestion) {
    return this.api.fetchLogisticsBillList({
      ...this.getCommonParam(),
      ...sort,
      search_sum: 1,
      jsonparam: { searchKey, billType: this.billType, ...filter },
    });
  }

  /**
   * The title falls back from the waybill number to the bill numbers, so "A1" shows as "#A1". The
   * sum to collect is hidden if it is zero, missing or not a number: "0.00" gives 0 and is hidden,
   * "12.50" is shown. The receiver's name goes before the customer's.
   */
  getItemFormModel(bill: LogisticsBill): TableListCellItem<LogisticsBill> {
    const { t } = this.localContext();
    const { receiveItem } = bill;
    return {
      key: bill.id,
      originData: bill,
      header: {
        title: bill.logisBillCode || (bill.billNos && `#${bill.billNos}`),
        subTitle: bill.providerName,
        tags: [{ title: t('_logistics.consigneePays'), hide: bill.payType !== 1 }],
      },
      contentItems: [
        {
          title: t('agencyPay'),
          titleValue: this.bizParamsStore.moneyText(bill.agencySum),
          hide: !Number(bill.agencySum),
          isFigure: true,
        },
        { title: t('customer'), titleValue: receiveItem?.name || bill.customerName },
        { title: t('_logistics.address'), titleValue: receiveItem?.city, hide: !receiveItem?.city },
        { title: t('parcelBillNo'), titleValue: bill.billNos },
        { title: t('date'), titleValue: bill.optime?.slice(0, 16) },
      ],
    };
  }
}
