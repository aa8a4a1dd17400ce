/*
 * Keeps the opening stock as one text per SKU, on top of the shared table store. Earlier rows fill
 * it at the start, steps and typing change it, and `rows` turns it back into entries for the form.
 */
import { numberOf } from '@client/base/math/numberOf';
import { getNumRound } from '@client/base/util/appUtils';
import { type NumberChange, quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { colorSizeKey } from '../../record/goodsRecord';
import type { OpeningStockRow } from '../items/goodsFormItem';
import { SkuTableStore } from '../sku-table/SkuTableStore';
import { type SkuAxes, skusOf } from '../sku-table/skuAxes';
import { roundedText } from '../sku-table/typedNumber';

/** The opening stock of each colour and size of a new style. */
export class GoodsInvCreateStore extends SkuTableStore<'num'> {
  constructor({ rows, ...axes }: SkuAxes & { rows: readonly OpeningStockRow[] }) {
    super();
    this.setSkus(skusOf(axes));
    for (const { colorid, sizeid, num } of rows) {
      this.setItemValueForKey(colorSizeKey(colorid, sizeid), 'num', String(num));
    }
    // Must follow the filling above, so that quantities brought along do not count as the user's
    // changes.
    this.markUnchanged();
  }

  step(key: string, opType: NumberChange['opType'] & ('plus' | 'minus')): void {
    const num = quantityAfterChange(numberOf(this.textOf(key, 'num')), { opType });
    // A step that would lead below zero ends at 0.
    this.setItemValueForKey(key, 'num', String(Math.max(num, 0)));
  }

  /** Those with a quantity. */
  get rows(): OpeningStockRow[] {
    // Rounding comes before the filter, so a quantity that rounds to 0 is left out as well.
    return this.skus
      .map(({ key, colorId, sizeId }) => ({
        colorid: colorId,
        sizeid: sizeId,
        num: roundedText(this.textOf(key, 'num'), getNumRound()),
      }))
      .filter(({ num }) => Number(num) > 0);
  }
}
