/*
 * Fetches the bill lines of one customer page by page and shapes each line into a table cell. The
 * screen sets `id` first, then the base class calls `requestPage` with the search text and filter,
 * and `getItemFormModel` turns the returned lines into cells. Whether amounts are readable is
 * decided per line from the business parameters.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { BillLineRow } from '@client/contract/bills';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { HIDDEN_AMOUNT } from '../provider-info/providerFigures';

const { t } = i18n;

/** The lines of a customer's sales bills, newest first. */
@injectable()
export class PurchaseFlowStore extends PageTableBaseStore<BillLineRow> {
  /** The customer. */
  id = '';

  constructor(
    private readonly saleApi: SaleFlowApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    // The search is by style name, and the filter button is hidden because this list offers no
    // filter rows.
    this.updateSearchConfig({ placeholder: t('inputOne', { name: t('styleName') }), filterHidden: true });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  /**
   * The search text is sent as `stylename`. The filter is spread last, so a filter key named
   * `dwid` or `stylename` would win over the values set here.
   */
  protected requestPage({ searchText, filter }: ListQuestion) {
    const jsonparam = { dwid: this.id, stylename: searchText, ...filter };
    return this.saleApi.fetchSaleBillDetailsList({ ...this.getCommonParam(), jsonparam });
  }

  getItemFormModel(line: BillLineRow): TableListCellItem<BillLineRow> {
    // The row keeps its money entry either way. Without the right to see sales amounts, the
    // placeholder stands where the figure would be.
    const amount = this.bizParamsStore.isSalesshowmoney()
      ? this.bizParamsStore.moneyText(line.mat_money)
      : HIDDEN_AMOUNT;
    // `originData` carries the whole line, because the screen needs its `mainid` when the row is
    // tapped. Code and name, like colour and size, are joined into one text each.
    return {
      key: line.id,
      originData: line,
      header: { title: joinTexts([line.mat_code, line.mat_name], '  ') },
      contentItems: [
        { title: `${t('money')}:`, titleValue: amount, isFigure: true },
        { hideTitle: true, titleValue: joinTexts([line.mat_color, line.mat_size], ', ') },
        { title: `${t('num')}:`, titleValue: line.num },
        { hideTitle: true, titleValue: `#${line.billno}` },
        { title: `${t('date')}:`, titleValue: line.prodate },
      ],
    };
  }
}
