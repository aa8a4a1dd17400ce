import type { AccountSet } from '../core/AccountSet';
import { firstPictureUrl } from '../core/addresses';
import type { Call } from '../core/answer';
import { skus } from '../seed/goods';
import { idsOf, type SkuIds, skuKey } from './Bill';
import { skuNames } from './billRows';

/** Looks up the ids of SKUs, which the warehouse pages call `matId`. */
export function skuIds(set: AccountSet): (sku: SkuIds) => string {
  const ids = new Map(
    set
      .table(skus)
      .all()
      .map((sku) => [skuKey(idsOf(sku)), sku.id]),
  );
  return (sku) => ids.get(skuKey(sku)) ?? '';
}

/** Describes SKUs under the names that the warehouse pages read. */
export function skuGoods({ set, origin }: Pick<Call, 'set' | 'origin'>) {
  const skuIdOf = skuIds(set);
  return (sku: SkuIds) => {
    const { style, color, size } = skuNames(set, sku);
    const imgUrl = firstPictureUrl(origin, style.fileid);
    return {
      matId: skuIdOf(sku),
      styleid: sku.styleId,
      styleCode: style.code,
      styleName: style.name,
      fileid: style.fileid,
      imgUrls: imgUrl ? [imgUrl] : [],
      colorid: sku.colorId,
      color,
      sizeid: sku.sizeId,
      size,
    };
  };
}
