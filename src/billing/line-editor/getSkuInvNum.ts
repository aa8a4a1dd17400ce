/*
 * Fetches stock by style, then picks the row of one colour and size from the answer.
 */
import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { UserStore } from '@/core/session/UserStore';
import { SelectMatsApi } from '../goods/SelectMatsApi';
import { type SkuIds } from '../lines/billLine';

/** The stock of a SKU; nothing when it is 0 or unknown. */
export async function getSkuInvNum(sku: SkuIds, invid?: Id): Promise<number | undefined> {
  // An `invid` of 0 or "" also falls back to the user's `bindInvId`.
  const { dataList = [] } = await container.resolve(SelectMatsApi).fetchGoodsInvNum({
    styleid: sku.mat_propdres_styleid,
    isCurShop: 1,
    invid: invid || container.resolve(UserStore).bindInvId,
  });
  // If several rows match, the last one counts.
  const row = dataList.findLast(
    ({ colorid, sizeid }) =>
      sameId(colorid, sku.mat_propdres_colorid) && sameId(sizeid, sku.mat_propdres_sizeid),
  );
  // `||` drops only falsy results, so a negative stock such as -3 is still returned.
  return numberOf(row?.invnum) || undefined;
}
