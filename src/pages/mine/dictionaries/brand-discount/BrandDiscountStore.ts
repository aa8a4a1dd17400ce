/*
 * Supplies the list of brand discount rules: it requests a page by the search text and turns each
 * rule into a cell. The list has no filter rows, and its filter button is hidden.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { BrandDiscountRow } from '@client/contract/goodsBaseData';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

@injectable()
export class BrandDiscountStore extends PageTableBaseStore<BrandDiscountRow> {
  title = t('_dictionary.brandDiscounts');

  constructor(
    private readonly api: GoodsBaseDataApi,
    readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    this.updateSearchConfig({ placeholder: t('searchName'), filterHidden: true });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  /**
   * An empty search text spreads to nothing, so `name` is left out instead of being sent blank.
   */
  protected requestPage({ searchText }: ListQuestion) {
    return this.api.fetchBrandDiscount({ ...this.getCommonParam(), ...(searchText && { name: searchText }) });
  }

  /**
   * The rule travels along as `originData`, from which the screen takes the `id` to open. Without
   * `optime` the line ends after the colon.
   */
  getItemFormModel(rule: BrandDiscountRow): TableListCellItem<BrandDiscountRow> {
    return {
      key: rule.id,
      header: { title: rule.brand },
      contentItems: [
        {
          hideTitle: true,
          showInSingleLine: true,
          titleValue: punctuate`${t('lastChanged')}：${rule.optime ?? ''}`,
        },
      ],
      originData: rule,
    };
  }
}
