import type { SkuBarcode } from '../../record/goodsRequests';
import { SkuTableStore } from '../sku-table/SkuTableStore';
import { type Sku, type SkuAxes, skusOf } from '../sku-table/skuAxes';

export interface BarcodeParam extends SkuAxes {
  /** The barcodes that are known. */
  items: readonly SkuBarcode[];
  isComboStyle?: boolean;
}

export interface GoodsBarCodeInputParams extends BarcodeParam {
  /** Receives one entry per SKU; `code` may be empty. */
  completeHandler(barcodes: SkuBarcode[]): void;
}

/** One barcode for each SKU of a style. */
export class GoodsBarCodeInputStore extends SkuTableStore<'code'> {
  constructor({ items, ...axes }: BarcodeParam) {
    super();
    this.setSkus(skusOf(axes));
    for (const { key, code } of items) this.setItemValueForKey(key, 'code', code);
    this.markUnchanged();
  }

  get barcodes(): SkuBarcode[] {
    return this.skus.map(({ key }) => ({ key, code: this.textOf(key, 'code').trim() }));
  }

  /** The first code that two SKUs have. */
  get repeatedCode(): string | undefined {
    const codes = this.barcodes.map(({ code }) => code);
    return codes.find((code, index) => code && codes.indexOf(code) < index);
  }

  get firstEmpty(): Sku | undefined {
    return this.skus.find(({ key }) => !this.textOf(key, 'code'));
  }
}
