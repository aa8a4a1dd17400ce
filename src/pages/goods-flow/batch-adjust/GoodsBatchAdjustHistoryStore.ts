/*
 * Backs a paged list of past batch adjustments to the prices and discounts of goods. The
 * constructor and `setUpFilterSearchData` set the starting sort and filters, `requestPage` sends
 * them with the common parameters, and `getItemFormModel` wraps each record as a list item. The
 * item keeps its record in `originData`, from which `detailRowsOf` can build the table cells,
 * using the user's visible prices.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { type AdjustmentRecord, AdjustType } from '@client/contract/goods';
import { SearchType } from '@/components/list-filter/filterRow';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { visiblePrices } from './visiblePrices';

export type AdjustmentItem = TableListCellItem<AdjustmentRecord>;

@injectable()
export class GoodsBatchAdjustHistoryStore extends PageTableBaseStore<AdjustmentRecord> {
  constructor(
    private readonly api: GoodsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.updateSearchConfig({ hidden: true });
    this.sortItems = [{ key: 'optime', title: i18n.t('opDate'), selected: true, sortMode: 1 }];
  }

  setUpFilterSearchData(): void {
    const { t } = i18n;
    // One value serves as both ends of the range, so the date filter starts out as the current day
    // alone.
    const today = dateUtil.currentDate();
    this.setFilterRows([
      { key: 'optime', type: SearchType.SearchTypeDate, title: t('opDate'), start: today, end: today },
      {
        key: 'adjustType',
        type: SearchType.SearchTypeDropDown,
        title: t('type'),
        placeholder: t('chooseType'),
        dropDownDatas: [
          { name: t('price'), paramValue: AdjustType.price },
          { name: t('discount'), paramValue: AdjustType.discount },
        ],
      },
    ]);
  }

  protected requestPage({ sort, filter }: ListQuestion) {
    return this.api.fetchBatchAdjustHistory({ ...this.getCommonParam(), ...sort, jsonparam: filter });
  }

  getItemFormModel(originData: AdjustmentRecord): AdjustmentItem {
    // A style can occur in several details, for instance once per price type. The set keeps its
    // first place only: codes A, A, B give the title "A, B".
    const title = [...new Set(originData.details.map(({ code }) => code))].join(', ');
    return { key: originData.id, title, originData };
  }

  /** The cells of a record's detail rows. Prices that the user may not see are left out. */
  detailRowsOf({ details }: AdjustmentRecord): string[][] {
    const names = new Map(visiblePrices(this.bizParamsStore).map(({ priceType, name }) => [priceType, name]));
    return details.flatMap(({ code, priceType, before, after }) => {
      // A detail without a price type is a discount change. A price type missing from `names`
      // yields undefined, and the empty array then makes `flatMap` drop that row.
      const name = priceType === undefined ? i18n.t('discount') : names.get(priceType);
      return name ? [[code, name, before, after]] : [];
    });
  }
}
