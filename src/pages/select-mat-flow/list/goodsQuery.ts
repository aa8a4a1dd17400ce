import { container } from '@client/base/container/storeContainer';
import { numberOf } from '@client/base/math/numberOf';
import { sameId } from '@client/base/util/sameId';
import { type GoodsQuery, type GoodsRow, GoodsSearchLabel } from '@client/contract/selectMats';
import type { Id } from '@client/contract/session';
import { BillType } from '@/billing/BillType';
import { priceFieldOf, withReadableExtPrices } from '@/billing/goods/priceTypes';
import { kindOf } from '@/billing/kinds/allKinds';
import { getSpecialPriceTypeSid } from '@/billing/money/pricing';
import { GoodsDao, type GoodsSelection } from '@/core/database/dao/GoodsDao';
import { isColumn } from '@/core/database/dao/query';
import { Spu } from '@/core/database/entities/Spu';

/** What a list request rejects with when a newer one has replaced it. */
export const CANCEL_REQUEST_KEY = 'cancelRequestKey';

/** Combination styles are only sold and handled by the warehouse. */
export function shouldExcludeCombo(billType: BillType | undefined): boolean {
  const kind = kindOf(billType);
  const isLending = billType === BillType.SampleClothingLending;
  const sells = kind?.side === 'sale' && kind.changes.includes('stock') && !isLending;
  return billType !== undefined && !sells && !BillType[billType].endsWith('_WMS');
}

/** The shop whose stock and prices a goods query uses. */
export const resolveSelectMatInvId = (
  routeShop: Id | undefined,
  userShop: Id | undefined,
  boundShop: Id | undefined,
): Id | undefined => (routeShop && !sameId(routeShop, boundShop) ? routeShop : userShop);

/** The bill's price type, else the partner's. */
export const billPriceType = (priceTypeSid: Id | undefined, partnerType: Id | undefined): Id | undefined =>
  numberOf(priceTypeSid) ? priceTypeSid : partnerType;

/** The query fields that the local style table can serve. It has no stock, sales, brand, season or dates. */
const LOCAL_FIELDS = new Set([
  'flag',
  'invid',
  'dwid',
  'stylename',
  'searchLabel',
  'searchType',
  'sortField',
  'sortfieldOrder',
  'stdpricetype',
  'purchaseFlag',
  'excludeCombo',
  'classid',
  'firmid',
  'colorids',
  'sizeid',
]);

const textOf = (value: unknown) => (value ? String(value) : undefined);

/** The query as a selection from the local database, or nothing when only the server can serve it. */
export function localSelectionOf(query: GoodsQuery): GoodsSelection | undefined {
  if (Object.entries(query).some(([name, value]) => value && !LOCAL_FIELDS.has(name))) return undefined;
  const { stylename: text, searchLabel = GoodsSearchLabel.styleName, sortField } = query;
  const priceField = priceFieldOf(query.stdpricetype ?? '');
  // Extra price types have no column.
  const priceColumn = isColumn(Spu, priceField) ? priceField : undefined;
  const searched: Partial<Record<GoodsSearchLabel, GoodsSelection['search']>> = {
    [GoodsSearchLabel.styleName]: 'name',
    [GoodsSearchLabel.remark]: 'remark',
    [GoodsSearchLabel.price]: priceColumn && 'price',
  };
  const search = searched[searchLabel];
  if (text && !search) return undefined;
  if (sortField && !(sortField === 'price' && priceColumn)) return undefined;
  return {
    text,
    search,
    priceColumn,
    priceOrder: sortField ? (query.sortfieldOrder === '1' ? 'DESC' : 'ASC') : undefined,
    withoutCombos: Boolean(query.excludeCombo),
    classid: textOf(query.classid),
    providerId: textOf(query['firmid']),
    colorids: textOf(query['colorids']),
    sizeids: textOf(query['sizeid']),
  };
}

/** The price that a line of the style gets, before discounts and last prices. */
function listedPrice(style: Spu, { stdpricetype = '', purchaseFlag }: GoodsQuery): string | undefined {
  const isOffer = sameId(style.special, 1) && !purchaseFlag;
  const type = isOffer ? getSpecialPriceTypeSid() : stdpricetype;
  return withReadableExtPrices(style)[priceFieldOf(type)];
}

export const rowOfStyle = (style: Spu, query: GoodsQuery): GoodsRow => ({
  ...style,
  price: listedPrice(style, query),
});

/** The server returns the price of the price type also for goods on special offer. */
export async function withOfferPrices(rows: GoodsRow[], query: GoodsQuery): Promise<GoodsRow[]> {
  const ids = rows.filter(({ special }) => sameId(special, 1)).map(({ id }) => id);
  const styles = ids.length ? await container.resolve(GoodsDao).getGoodsWithIDs(ids) : [];
  return rows.map((row) => {
    const style = styles.find(({ id }) => sameId(id, row.id));
    return style ? { ...row, price: listedPrice(style, query) ?? row.price } : row;
  });
}
