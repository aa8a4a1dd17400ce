import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { SkuPriceRow } from '@client/contract/goods';
import { action, computed, makeObservable, observable } from 'mobx';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { colorSizeKey } from '../../record/goodsRecord';
import { type SkuPriceField, skuPriceFieldOf } from '../items/skuPriceRows';
import { SkuTableStore } from '../sku-table/SkuTableStore';
import type { Sku } from '../sku-table/skuAxes';
import { roundedText } from '../sku-table/typedNumber';

export interface SkuPriceEditParams {
  /** With `show_colorId` and `show_sizeId`. */
  rows: readonly SkuPriceRow[];
  /** Read-only price types may be set while a style is created. */
  isNewStyle?: boolean;
  /** Without it the page is read-only. */
  completeHandler?(rows: SkuPriceRow[]): void;
}

/** The prices of each SKU of a style. */
@injectable()
export class SkuPriceEditStore extends SkuTableStore<SkuPriceField> {
  /** What the rows are grouped by. */
  @observable mode: 'color' | 'size' = 'color';
  @observable.ref private params: SkuPriceEditParams = { rows: [] };

  constructor(
    readonly bizParamsStore: BizParamsStore,
    private readonly commonSvc: CommonSvc,
  ) {
    super();
    makeObservable(this);
  }

  @action setRouteParam(params: SkuPriceEditParams): void {
    this.params = params;
    this.setSkus(
      params.rows.map(({ colorId, sizeId, show_colorId = '', show_sizeId = '' }) => ({
        key: colorSizeKey(colorId, sizeId),
        colorId: String(colorId),
        colorName: show_colorId,
        sizeId: String(sizeId),
        sizeName: show_sizeId,
      })),
    );
    for (const row of params.rows) {
      for (const { field } of this.priceItems) {
        this.setItemValueForKey(colorSizeKey(row.colorId, row.sizeId), field, String(row[field] || 0));
      }
    }
    this.markUnchanged();
  }

  @action setMode(mode: 'color' | 'size'): void {
    this.mode = mode;
  }

  get round(): number {
    return this.bizParamsStore.getPriceRound();
  }

  get canShowPurprice(): boolean {
    return this.bizParamsStore.isSensitivePurprice();
  }

  /** The prices that the user may see, in column order. */
  @computed get priceItems(): { field: SkuPriceField; title: string; readOnly: boolean }[] {
    return [
      ...(this.canShowPurprice ? [{ field: 'purPrice' as const, title: i18n.t('purchasePrice') }] : []),
      ...this.commonSvc.filterAvailablePriceTypeItems.map((type) => ({
        field: skuPriceFieldOf(type),
        title: type.name,
      })),
    ].map((item) => ({ ...item, readOnly: this.isPriceReadOnly(item.field) }));
  }

  isPriceReadOnly(field: SkuPriceField): boolean {
    if (!this.params.completeHandler) return true;
    const { val } = this.bizParamsStore.hasSensitiveFieldsPermission(`${field.toLowerCase()}_readonly`);
    return val === '1' && !this.params.isNewStyle;
  }

  /** Sets the prices that are not empty in every row of the group that `sku` belongs to. */
  @action setBatchPrice(sku: Sku, prices: Partial<Record<SkuPriceField, string>>): void {
    const id = `${this.mode}Id` as const;
    const group = this.skus.filter((other) => other[id] === sku[id]);
    for (const { field, readOnly } of this.priceItems) {
      const text = prices[field];
      if (text && !readOnly) this.setColumn(field, roundedText(text, this.round), group);
    }
  }

  /** The given rows with the edited prices. Prices that the user cannot see or change stay as they are. */
  get rows(): SkuPriceRow[] {
    const editable = this.priceItems.filter(({ readOnly }) => !readOnly);
    return this.params.rows.map((row) => {
      const key = colorSizeKey(row.colorId, row.sizeId);
      const prices = editable.map(({ field }) => [field, roundedText(this.textOf(key, field), this.round)]);
      return { ...row, ...Object.fromEntries(prices) };
    });
  }
}
