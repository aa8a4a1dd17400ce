/*
 * Holds the dimension, filter and order of the analysis and turns its rows and totals into table
 * content. The dimension joins the question of the base store and goes from there into the
 * request. One list of figures feeds the sort items, the rows and the totals, so a user who may
 * not see money finds the sales amount in none of them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import type { AnalysisDimension, GoodsAnalysisRow } from '@client/contract/goods';
import { pressSortItem, sortItemsOf } from '@client/vek-component/list/sortItems';
import { action, makeObservable, observable } from 'mobx';
import { last30DaysRow, shopRow } from '@/components/list-filter/rowMakers';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { GoodsApi } from '@/core/api/GoodsApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

/**
 * Carries the dimension along with the search, sort and filter, so the request takes it from the
 * question rather than from the store.
 */
type AnalysisQuestion = ListQuestion & { dimension: AnalysisDimension };

/** Sales, purchases and stock by brand, class, colour or size. The filter and the order hold for all four. */
@injectable()
export class GoodsAnalysisStore extends PageTableBaseStore<GoodsAnalysisRow> {
  @observable dimension: AnalysisDimension = 'brand';

  constructor(
    private readonly api: GoodsApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    super();
    // The figures read bizParamsStore, which is assigned once super() has returned. This line
    // can't move above that call.
    const sortable = this.figures.map(({ key, title }) => [key, title] as const);
    // The quantity sold starts out as the pressed sort item.
    this.sortItems = pressSortItem(sortItemsOf(sortable), { key: 'saleNum' });
    this.updateSearchConfig({ hidden: true });
    makeObservable(this);
  }

  /**
   * The names of colour and size come from the business parameters, not from the translations.
   */
  get tabs(): { key: AnalysisDimension; title: string }[] {
    return [
      { key: 'brand', title: t('brand') },
      { key: 'class', title: t('class') },
      { key: 'color', title: this.bizParamsStore.getColorName() },
      { key: 'size', title: this.bizParamsStore.getSizeName() },
    ];
  }

  /** The caller must reload the list. */
  @action setDimension(dimension: AnalysisDimension): void {
    this.dimension = dimension;
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([last30DaysRow(), shopRow('shopid')]);
  }

  protected getQuestion(): AnalysisQuestion {
    return { ...super.getQuestion(), dimension: this.dimension };
  }

  protected requestPage({ sort, filter, dimension }: AnalysisQuestion) {
    // The sort fields go in at the top level, while the filter is nested in jsonparam. The
    // dimension stands after the sort and would win over a field of the same name.
    return this.api.fetchGoodsAnalysis({ ...this.getCommonParam(), ...sort, dimension, jsonparam: filter });
  }

  getItemFormModel(originData: GoodsAnalysisRow): TableListCellItem<GoodsAnalysisRow> {
    return {
      key: originData.id,
      originData,
      header: { title: originData.name || t('_goodsList.notSet') },
      contentItems: this.figures.map(({ key, title }) => ({
        title,
        titleValue: this.withSign(key, originData[key]) ?? numberUtil.toThousands(originData[key]),
        isFigure: key === 'saleNum',
      })),
    };
  }

  protected getBottomItems(sums: Partial<GoodsAnalysisRow>) {
    return this.figures.map(({ key, title }) => ({
      title,
      titleValue: this.withSign(key, sums[key]) ?? sums[key] ?? '0',
    }));
  }

  /** The text of an amount; undefined for a quantity. */
  private withSign(key: keyof GoodsAnalysisRow, value = '0'): string | undefined {
    // An absent amount counts as '0' and still gets its money text. For a quantity the undefined
    // result makes the callers fall back to the plain number.
    return key === 'saleTotal' ? this.bizParamsStore.moneyText(value) : undefined;
  }

  private get figures() {
    const figures = [
      { key: 'saleNum', title: t('_list._inv.salesnum') },
      { key: 'saleTotal', title: t('saleSum') },
      { key: 'purchaseNum', title: t('_list._inv.purnum') },
      { key: 'invnum', title: t('stock') },
    ] as const;
    // Both settings must allow it; if either is off, the amount is left out.
    const maySeeMoney = this.bizParamsStore.isShowMoney() && this.bizParamsStore.isSalesshowmoney();
    return figures.filter(({ key }) => key !== 'saleTotal' || maySeeMoney);
  }
}
