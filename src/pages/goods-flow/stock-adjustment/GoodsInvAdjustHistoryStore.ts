/*
 * Supplies the history list with pages of stock adjustments, the style they belong to and the
 * layout of a row. A key from the screen becomes a preset of the style filter, and a page request
 * reads that filter back, so the style is looked up anew from whatever is chosen by then. The
 * style travels with the page answer and is published only when that page has been loaded.
 */
import { injectable } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { isIdSet } from '@client/base/util/isIdSet';
import type { StockAdjustmentRow } from '@client/contract/inventory';
import { makeObservable, observable } from 'mobx';
import { billShopRow, dateRow, styleRow } from '@/components/list-filter/rowMakers';
import {
  type ListQuestion,
  type PageAnswer,
  PageTableBaseStore,
} from '@/components/page-tableview/PageTableBaseStore';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { InventoryApi } from '@/core/api/InventoryApi';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { term } from '@/core/params/term';

type Goods = Record<'code' | 'name', string>;

/** The stock adjustments of one style, or of all. */
@injectable()
export class GoodsInvAdjustHistoryStore extends PageTableBaseStore<StockAdjustmentRow> {
  /** The style whose adjustments are shown. */
  @observable.ref goods?: Goods;
  /**
   * The screen starts the first load itself, once `setPK` is through.
   */
  autoLoadEnable = false;

  constructor(
    private readonly api: InventoryApi,
    private readonly goodsDao: GoodsDao,
  ) {
    super();
    makeObservable(this);
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({ placeholder: i18n.t('styleOrName', { code: term.styleNumName }) });
  }

  setUpFilterSearchData(): void {
    this.setFilterRows([dateRow(), styleRow('styleid'), billShopRow('shopid')]);
  }

  /** Without `pk` the list has the adjustments of all styles. */
  async setPK(pk: string | undefined): Promise<void> {
    if (!pk) return;
    const goods = await this.findGoods(pk);
    // The filter displays code and name but sends the key. A style that was not found locally is
    // displayed by its bare key, and the filter works all the same.
    this.defaultFilterUpdate({
      styleid: { value: goods ? joinTexts([goods.code, goods.name]) : pk, paramValue: pk },
    });
  }

  private async findGoods(id: string): Promise<Goods | undefined> {
    // A failed lookup counts as an unknown style, so it costs the title but not the list.
    const style = isIdSet(id) ? await this.goodsDao.getGoodsWithID(id).catch(() => undefined) : undefined;
    return style && { code: style.code ?? '', name: style.name ?? '' };
  }

  protected async requestPage({ sort, searchText, filter }: ListQuestion) {
    const jsonparam = { stylename: searchText, ...filter };
    const request = this.api.fetchInvAdjustList({ ...this.getCommonParam(), ...sort, jsonparam });
    // Both run at the same time. A rejected lookup is caught in `findGoods`, so it does not make
    // the page fail.
    const [answer, goods] = await Promise.all([request, this.findGoods(String(filter['styleid'] ?? ''))]);
    return { ...answer, goods };
  }

  protected onPageLoaded({
    goods,
  }: PageAnswer<StockAdjustmentRow, Partial<StockAdjustmentRow>> & { goods?: Goods }): void {
    // Undefined when no style was found, which brings the general title back after the filter is
    // cleared.
    this.goods = goods;
  }

  protected getBottomItems({ num = '0' }: Partial<StockAdjustmentRow>) {
    return [{ title: i18n.t('differenceQuantity'), titleValue: num }];
  }

  getItemFormModel(row: StockAdjustmentRow): TableListCellItem<StockAdjustmentRow> {
    const { t } = i18n;
    const { colors } = this.theme;
    // Only an increase gets a sign here: 6 becomes "+6" in red, while -2 already has its sign and
    // is green, as is 0.
    const isMore = Number(row.num) > 0;
    return {
      key: row.id,
      originData: row,
      hasGoodsInfo: true,
      docIDs: row.fileid,
      title: joinTexts([row.mat_code, row.mat_name]),
      contentItems: [
        {
          title: `${t('differenceQuantity')}:`,
          titleValue: isMore ? `+${row.num}` : row.num,
          titleValueStlye: { color: isMore ? colors.redColor : colors.greenColor },
          isFigure: true,
        },
        { title: `${t('spec')}:`, titleValue: joinTexts([row.mat_color, row.mat_size], '/') },
        { title: `${t('_goodsList.before')}:`, titleValue: row.beforenum },
        { title: `${t('_goodsList.after')}:`, titleValue: row.afternum },
        { title: `${t('shop')}:`, titleValue: row.shopname },
        { title: `${t('opPerson')}:`, titleValue: row.opname },
        { title: `${t('date')}:`, titleValue: dateUtil.formatDateCommon(row.optime) },
      ],
    };
  }
}
