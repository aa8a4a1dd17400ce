import { isIdSet } from '@client/base/util/isIdSet';
import type { Identity, OwnSku, PartnerSku, PartnerSkuName, PartnerStyle } from '@client/contract/partners';
import { partnerKey, type updateGoodsBindRel } from '../partnerApi';

/** The colours and sizes of a partner's style that have one colour. */
export interface SkuGroup {
  /** The partner's colour. */
  skuColorName: string;
  children: PartnerSku[];
}

export type SkuSuggestion = Pick<PartnerSkuName, 'partnerSkuId'> & OwnSku;

/** Intended: colour names that are whole numbers come first, as the keys of an object do. */
export function groupByColor(rows: readonly PartnerSku[]): SkuGroup[] {
  const groups: Record<string, PartnerSku[]> = {};
  for (const row of rows) {
    groups[row.partnerSkuColorName] ??= [];
    groups[row.partnerSkuColorName]!.push(row);
  }
  return Object.entries(groups).map(([skuColorName, children]) => ({ skuColorName, children }));
}

export const rowsOf = (groups: readonly SkuGroup[]): PartnerSku[] =>
  groups.flatMap(({ children }) => children);

export const nameOfSku = ({
  partnerSkuId,
  partnerSkuColorName,
  partnerSkuSizeName,
}: PartnerSku): PartnerSkuName => ({
  partnerSkuId,
  partnerSkuColorName,
  partnerSkuSizeName,
});

export const hasOwnIds = ({ skuColorId, skuSizeId }: PartnerSku): boolean =>
  isIdSet(skuColorId) && isIdSet(skuSizeId);

/**
 * Adds the ids of linked colours and sizes where the response has only their names. A name that the own style lacks is
 * shown as no link, since the save could not send it.
 */
export const withOwnIds = (rows: readonly PartnerSku[], ownSkus: readonly OwnSku[]): PartnerSku[] =>
  rows.map((row) => {
    if (hasOwnIds(row)) return row;
    const own = ownSkus.find(
      ({ skuColorName, skuSizeName }) => skuColorName === row.skuColorName && skuSizeName === row.skuSizeName,
    );
    return { ...nameOfSku(row), ...own };
  });

const changeRows = (groups: readonly SkuGroup[], change: (row: PartnerSku) => PartnerSku): SkuGroup[] =>
  groups.map((group) => ({ ...group, children: group.children.map(change) }));

/** Clears the own colours and sizes, since another own style was chosen. */
export const emptied = (groups: readonly SkuGroup[]): SkuGroup[] => changeRows(groups, nameOfSku);

/** Writes the suggestions into their rows. */
export function matchGoodsToList(
  groups: readonly SkuGroup[],
  suggestions: readonly SkuSuggestion[],
): SkuGroup[] {
  const byId = new Map(suggestions.map((one) => [one.partnerSkuId, one]));
  return changeRows(groups, (row) => ({ ...row, ...byId.get(row.partnerSkuId) }));
}

/** Writes the chosen own colour and size into one row. Without one the row becomes empty. */
export const matchAdviceItemToList = (
  groups: readonly SkuGroup[],
  chosen: Partial<OwnSku>,
  groupIndex: number,
  rowIndex: number,
): SkuGroup[] =>
  groups.map((group, index) =>
    index === groupIndex
      ? {
          ...group,
          children: group.children.map((row, place) =>
            place === rowIndex ? { ...nameOfSku(row), ...chosen } : row,
          ),
        }
      : group,
  );

interface Binding {
  goodsList: readonly SkuGroup[];
  partnerId: string;
  isProvider: Identity;
  myGoodsInfo: PartnerStyle;
  partnerGoodsInfo: PartnerStyle;
}

/** The request that stores the binding. */
export function getSubmitParams(binding: Binding): Parameters<typeof updateGoodsBindRel>[0] {
  const { goodsList, partnerId, isProvider, myGoodsInfo, partnerGoodsInfo } = binding;
  return {
    ...partnerKey(isProvider, partnerId),
    partnerStyleId: partnerGoodsInfo.styleId,
    styleId: myGoodsInfo.styleId,
    skuList: rowsOf(goodsList).flatMap(({ partnerSkuId, skuColorId, skuSizeId }) =>
      isIdSet(skuColorId) && isIdSet(skuSizeId) ? [{ partnerSkuId, skuColorId, skuSizeId }] : [],
    ),
  };
}
