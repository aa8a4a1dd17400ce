import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import type { OwnSku } from '@client/contract/partners';
import { idsOf } from '@/billing/lines/billLine';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { loadColorSizeOptions, optionsWithIds } from '@/pages/selvo-match/colorSizeOptions';

/** The colours and sizes of an own style; none without a style. Rejects if neither the device nor the service has them. */
export async function loadOwnSkus(styleId: string): Promise<OwnSku[]> {
  if (!isIdSet(styleId)) return [];
  const style = await container.resolve(GoodsDao).getGoodsWithID(styleId);
  const { colors, sizes } = style
    ? await optionsWithIds(idsOf(style.colorids), idsOf(style.sizeids))
    : await loadColorSizeOptions(styleId);
  if (!colors.length || !sizes.length) throw new Error(i18n.t('loadingFailedTryAgain'));
  return colors.flatMap((color) =>
    sizes.map((size) => ({
      skuColorId: color.sid,
      skuColorName: color.name,
      skuSizeId: size.sid,
      skuSizeName: size.name,
    })),
  );
}
