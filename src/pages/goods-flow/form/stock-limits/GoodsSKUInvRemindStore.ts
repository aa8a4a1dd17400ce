import { injectable } from '@client/base/container/storeContainer';
import { getNumRound } from '@client/base/util/appUtils';
import type { SkuStockLimit } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { action, computed, makeObservable } from 'mobx';
import { formSections } from '@/components/form-edit/formSections';
import { GoodsApi } from '@/core/api/GoodsApi';
import { UserStore } from '@/core/session/UserStore';
import { colorSizeKey } from '../../record/goodsRecord';
import { isMaxBelowMin } from '../items/checkItems';
import { SkuTableStore } from '../sku-table/SkuTableStore';
import { type Sku, type SkuAxes, skusOf } from '../sku-table/skuAxes';
import { roundedText } from '../sku-table/typedNumber';

export interface StockLimitRow extends SkuStockLimit {
  key: string;
  show_colorid: string;
  show_sizeid: string;
}

export interface GoodsSKUInvRemindParams extends SkuAxes {
  /** Absent for a style that is not saved yet. */
  styleid?: Id;
  /** Limits that were entered before; the saved ones are then not loaded. */
  defaultRows?: readonly StockLimitRow[];
  /** `loaded`: the saved limits, if the page has loaded them. */
  completeHandler?(rows: StockLimitRow[], loaded?: StockLimitRow[]): void;
}

export type LimitField = 'maxstock' | 'minstock';

/** The maximum and minimum stock of each SKU of a style, in the user's shop. */
@injectable()
export class GoodsSKUInvRemindStore extends SkuTableStore<LimitField> {
  /** The saved limits, if they were loaded. */
  loadedRows?: StockLimitRow[];

  constructor(
    private readonly userStore: UserStore,
    private readonly api: GoodsApi,
  ) {
    super();
    makeObservable(this);
  }

  /** Rejects if the saved limits cannot be loaded. Confirming the empty table would erase them. */
  async setRouteParam({ styleid, defaultRows, ...axes }: GoodsSKUInvRemindParams): Promise<void> {
    this.setSkus(skusOf(axes));
    this.setLimits(defaultRows ?? (styleid ? await this.loadSKUInvRemindData(styleid) : []));
    this.loadedRows = styleid && !defaultRows ? this.rows : undefined;
    this.markUnchanged();
  }

  private async loadSKUInvRemindData(styleid: Id) {
    const shopid = this.userStore.user?.invid ?? '';
    return (await this.api.fetchGoodsSKUInvRemind({ action: 'edit', styleid, shopid })).details ?? [];
  }

  @action private setLimits(limits: readonly SkuStockLimit[]): void {
    for (const limit of limits) {
      for (const field of ['maxstock', 'minstock'] as const) {
        const text = Number(limit[field]) ? String(limit[field]) : '';
        this.setItemValueForKey(colorSizeKey(limit.colorid, limit.sizeid), field, text);
      }
    }
  }

  /** Ordered by colour id. */
  @computed get shownSkus(): Sku[] {
    return formSections(this.skus, ({ colorId }) => colorId).flatMap(({ data }) => data);
  }

  /** An empty limit is "0". */
  get rows(): StockLimitRow[] {
    return this.skus.map(({ key, colorId, colorName, sizeId, sizeName }) => ({
      key,
      colorid: colorId,
      show_colorid: colorName,
      sizeid: sizeId,
      show_sizeid: sizeName,
      maxstock: roundedText(this.textOf(key, 'maxstock'), getNumRound()),
      minstock: roundedText(this.textOf(key, 'minstock'), getNumRound()),
    }));
  }

  get firstInvalidRow(): StockLimitRow | undefined {
    return this.rows.find(({ maxstock, minstock }) => isMaxBelowMin(maxstock, minstock));
  }
}
