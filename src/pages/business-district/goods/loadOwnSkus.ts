import { container } from '@client/base/container/storeContainer';
import { isIdSet } from '@client/base/util/isIdSet';
import type { OwnSku } from '@client/contract/partners';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';

/** The colours and sizes of an own style, from the local database. */
export async function loadOwnSkus(styleId: string): Promise<OwnSku[]> {
  const style = isIdSet(styleId) ? await container.resolve(GoodsDao).getGoodsWithID(styleId) : undefined;
  if (!style) return [];
  const dictionary = container.resolve(ColorSizeDao);
  const [colors, sizes] = await Promise.all([
    dictionary.getColorItemsWithSids(style.colorids.split(',')),
    dictionary.getSizeItemsWithSids(style.sizeids.split(',')),
  ]);
  return colors.flatMap((color) =>
    sizes.map((size) => ({
      skuColorId: color.sid,
      skuColorName: color.name,
      skuSizeId: size.sid,
      skuSizeName: size.name,
    })),
  );
}
