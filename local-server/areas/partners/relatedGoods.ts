import { idsOf, type SkuIds, skuKey } from '../../book/Bill';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { skus } from '../../seed/goods';
import { RENAMED_STYLE } from '../../seed/relatedStyles';

/** The own colour and size of a style that stands for a partner's. */
export interface RelatedSku extends SkuIds {
  id: string;
  partnerEpid: string;
  partnerSku: SkuIds;
}

const idOf = (partnerEpid: string, partnerSku: SkuIds) => `${partnerEpid}_${skuKey(partnerSku)}`;

const related = (
  partnerEpid: string,
  partnerSku: SkuIds,
  { styleId, colorId, sizeId }: SkuIds,
): RelatedSku => ({
  id: idOf(partnerEpid, partnerSku),
  partnerEpid,
  partnerSku: { styleId: partnerSku.styleId, colorId: partnerSku.colorId, sizeId: partnerSku.sizeId },
  styleId,
  colorId,
  sizeId,
});

/** A company's relations of its partners' goods to its own. */
export const relatedGoods = defineTable<RelatedSku>('relatedGoods', (set) => {
  const { providerEpid } = set.profile;
  if (!providerEpid) return [];
  const renamed = set
    .table(skus)
    .all()
    .filter(({ styleid }) => styleid === RENAMED_STYLE);
  return renamed.map((one) => {
    const sku = idsOf(one);
    return related(providerEpid, sku, sku);
  });
});

export const ownSkuOf = (set: AccountSet, partnerEpid: string, partnerSku: SkuIds): RelatedSku | undefined =>
  set.table(relatedGoods).find(idOf(partnerEpid, partnerSku));

/** Replaces the relation that the partner's colour and size had. */
export function relateSku(set: AccountSet, partnerEpid: string, partnerSku: SkuIds, ownSku: SkuIds) {
  set.table(relatedGoods).add(related(partnerEpid, partnerSku, ownSku));
}

/** Removes the relations of all colours and sizes of a partner's style. */
export function unrelateStyle(set: AccountSet, partnerEpid: string, partnerStyleId: string) {
  const table = set.table(relatedGoods);
  for (const { id, partnerEpid: epid, partnerSku } of table.all()) {
    if (epid === partnerEpid && partnerSku.styleId === partnerStyleId) table.remove(id);
  }
}
