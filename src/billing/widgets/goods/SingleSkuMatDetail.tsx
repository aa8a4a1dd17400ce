/*
 * Shows a style with one SKU as a single header row without a fold arrow, its colour and size
 * moved into the remark. A price change reports the caller's own item, not the copy with the
 * joined remark.
 */
import {
  type GoodsHeaderItem,
  MatDetailGoodsHeader,
  type MatDetailGoodsHeaderProps,
} from './MatDetailGoodsHeader';

export interface SingleSkuItem extends GoodsHeaderItem {
  showColor?: string;
  showSize?: string;
}

type SingleSkuMatDetailProps = Omit<MatDetailGoodsHeaderProps<SingleSkuItem>, 'onPressTriangleItem'>;

/** The one row of a style that has a single colour and size. */
export function SingleSkuMatDetail({ item, onItemPriceChanged, ...props }: SingleSkuMatDetailProps) {
  // "Red", "M" and the remark "Gift" end up as "Red / M · Gift"; blank parts leave no separator.
  const sku = [item.showColor, item.showSize].filter(Boolean).join(' / ');
  return (
    <MatDetailGoodsHeader
      {...props}
      item={{ ...item, remark: [sku, item.remark].filter(Boolean).join(' · ') }}
      onItemPriceChanged={onItemPriceChanged && ((_, text) => onItemPriceChanged(item, text))}
    />
  );
}
