import type { GoodsRecord } from '@client/contract/goods';

export const isSubStyle = ({ parentId }: Pick<GoodsRecord, 'parentId'>): boolean => Number(parentId ?? 0) > 0;

/** The stock of a sub-style is adjusted on its parent. */
export function resolveInvAdjustPk(style: Pick<GoodsRecord, 'pk' | 'parentId'>) {
  const isSubStyleRedirect = isSubStyle(style);
  return { pk: isSubStyleRedirect ? String(style.parentId) : style.pk, isSubStyleRedirect };
}

/** The style of SKU rows that all belong to one style. */
export function extractStyleInfoFromSkuList(
  rows?: readonly Partial<Record<'stylename' | 'stylecode' | 'fileid', string>>[],
) {
  const first = rows?.[0];
  return (
    first && {
      styleName: first.stylename ?? '',
      styleCode: first.stylecode ?? '',
      styleFileId: first.fileid ?? '',
    }
  );
}
