import { type SkuIds, skuKey } from '../../book/Bill';
import type { AccountSet } from '../../core/AccountSet';
import { Refusal } from '../../core/Refusal';
import { ownSkuOf, relatedGoods, relateSku, unrelateStyle } from './relatedGoods';

/** A partner's colour and size, and the own one that stands for it. */
export interface SkuRelation {
  partner: SkuIds;
  own: SkuIds;
}

/**
 * The relations of a company's goods to those of a partner. Both companies use the ones that the customer stores, so a
 * provider's are the same read the other way round.
 */
export function relationsWith(set: AccountSet, partner: AccountSet, isProvider: boolean): SkuRelation[] {
  const [customer, provider] = isProvider ? [partner, set] : [set, partner];
  return customer
    .table(relatedGoods)
    .all()
    .filter(({ partnerEpid }) => partnerEpid === provider.profile.epid)
    .map(({ partnerSku, ...sku }) =>
      isProvider ? { partner: sku, own: partnerSku } : { partner: partnerSku, own: sku },
    );
}

/** The own colour and size that stands for a partner's, which may be a provider or a customer. */
export const relatedSku = (set: AccountSet, partner: AccountSet, sku: SkuIds): SkuIds | undefined =>
  ownSkuOf(set, partner.profile.epid, sku) ??
  relationsWith(set, partner, true).find((relation) => skuKey(relation.partner) === skuKey(sku))?.own;

/** Removes the relations of all colours and sizes of a partner's style. */
export function unrelate(set: AccountSet, partner: AccountSet, isProvider: boolean, partnerStyleId: string) {
  if (!isProvider) return unrelateStyle(set, partner.profile.epid, partnerStyleId);
  for (const row of partner.table(relatedGoods).all()) {
    if (row.partnerEpid === set.profile.epid && row.styleId === partnerStyleId) {
      partner.table(relatedGoods).remove(row.id);
    }
  }
}

/** Replaces the relations of a partner's style. */
export function relate(
  set: AccountSet,
  partner: AccountSet,
  isProvider: boolean,
  partnerStyleId: string,
  relations: readonly SkuRelation[],
) {
  // A customer's stock-in must find one colour and size for each of the provider's.
  if (isProvider && new Set(relations.map(({ own }) => skuKey(own))).size < relations.length) {
    throw new Refusal([
      '同一颜色尺码不能对应客户的多个颜色尺码',
      "One of your colours and sizes can't stand for several of the customer's.",
    ]);
  }
  unrelate(set, partner, isProvider, partnerStyleId);
  for (const { partner: partnerSku, own } of relations) {
    if (isProvider) relateSku(partner, set.profile.epid, own, partnerSku);
    else relateSku(set, partner.profile.epid, partnerSku, own);
  }
}
