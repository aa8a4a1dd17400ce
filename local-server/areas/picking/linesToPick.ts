/*
 * Works out what is left to pick of orders and arranges it into the rows of a list. `linesToPick`
 * reads stock once and returns a function that describes the lines of one bill; `foundLine` adds
 * to each line what it can be filtered by; `ordersToPick` filters these lines and groups those
 * that pass into one row per bill, or per customer if the user combines them. Filtering before
 * grouping is what makes a row show only the lines that were asked for.
 */
import type { LineWithIds, OrderToPick } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { type Bill, idsOf, skuKey } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { freeNum, goodsAtLocations } from '../../book/goodsAtLocations';
import { isPickedFrom } from '../../book/LocationStock';
import { type TrackedLine, trackedLines } from '../../book/progress';
import { skuStock } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import type { Call } from '../../core/answer';
import { minus, sumOf } from '../../core/numbers';
import {
  containsText,
  flattened,
  matchingRows,
  pagingOf,
  type Selection,
  selectRows,
} from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { skus } from '../../seed/goods';
import { partners } from '../../seed/partners';

/** A line to pick, with what a list of orders filters by. */
export interface FoundLine<Line extends LineWithIds = LineWithIds> {
  item: Line;
  bill: Bill;
  /** Who gets the goods. */
  ownerName: string;
  payStatus?: number;
  orderNo: string;
  shopId: string;
  sellerId: string;
  remark: string;
  day: string;
  styleId: string;
  colorId: string;
  sizeId: string;
}

/** What can be picked of each SKU: the free stock, at certain locations if any are named. Returned goods are not picked. */
export function freeStock(
  set: AccountSet,
  warehouseId: string,
  locationIds: string[] = [],
): Map<string, string> {
  // A SKU may lie at several locations, so its amounts are added up: 3 free at one and 4 at
  // another give 7. A SKU found at no suitable location has no entry at all, and readers must
  // supply the 0.
  const nums = new Map<string, string>();
  for (const goods of goodsAtLocations(bookOf(set), warehouseId)) {
    if (isPickedFrom(goods.locationId, locationIds))
      nums.set(skuKey(goods), sumOf([nums.get(skuKey(goods)), freeNum(goods)]));
  }
  return nums;
}

interface Picker {
  warehouseId: Id;
  locationIds?: Id[];
}

/** Describes the lines of a bill of which something is open and not being picked. */
export function linesToPick({ set, origin }: Call, { warehouseId, locationIds = [] }: Picker) {
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  const stockShopId = stockShopOf(set, String(warehouseId));
  // Read once for all bills that the returned function is called with, and not reduced from line
  // to line. With 5 pieces free, an order of 4 and another of 3 both show their full number as
  // pickable.
  const free = freeStock(set, stockShopId, locationIds.map(String));
  const itemOf = (bill: Bill, line: TrackedLine, planNum: number): LineWithIds => {
    const { style, color, size } = skuNames(set, line);
    const imgUrl = firstPictureUrl(origin, style.fileid);
    // A missing entry counts as 0 and an amount below 0 is raised to 0, which keeps `pickableNum`
    // from going negative. If 5 are planned and 3 are free, 3 can be picked.
    const freeNum = Math.max(0, Number(free.get(skuKey(line)) ?? 0));
    return {
      orderId: bill.id,
      orderDetId: line.id,
      styleId: style.id,
      styleCode: style.code,
      styleName: style.name,
      fileIds: style.fileid,
      imgUrls: imgUrl ? [imgUrl] : [],
      colorId: line.colorId,
      color,
      sizeId: line.sizeId,
      size,
      invNum: Number(skuStock(book, stockShopId, line)),
      planNum,
      pickableNum: Math.min(planNum, freeNum),
      freeNum,
      replenishFlag: 0,
      remark: line.remark,
    };
  };
  return (bill: Bill): LineWithIds[] =>
    linesOf(bill).flatMap((line) => {
      // Pieces that are being picked already are taken off what is open: 10 open and 4 reserved
      // leave 6 to plan. At 0 or below the line is left out, so a bill may give an empty list.
      const planNum = Number(minus(line.open, line.reserved));
      return planNum > 0 ? itemOf(bill, line, planNum) : [];
    });
}

export const foundLine = <Line extends LineWithIds>(
  bill: Bill,
  item: Line,
  { ownerName, payStatus }: { ownerName: string; payStatus?: number },
): FoundLine<Line> => ({
  item,
  bill,
  ownerName,
  payStatus,
  orderNo: bill.billno,
  shopId: bill.shopId,
  sellerId: bill.staffId,
  remark: bill.remark,
  day: bill.prodate,
  styleId: item.styleId,
  colorId: item.colorId,
  sizeId: item.sizeId,
});

/** The rows of a list of orders. Its filters apply to the lines, of which each row has those that pass. */
export function ordersToPick<Line extends LineWithIds>(
  set: AccountSet,
  found: FoundLine<Line>[],
  params: object,
  { search, filters, fields, ignores = [] }: Selection<FoundLine<Line>> = {},
): { rows: OrderToPick<Line>[]; count: number } {
  const { combine, stylePreciseSearch } = flattened(params);
  // Serves both `keyWord` and `billNo`. With the precise search a text must equal a whole value,
  // apart from case: `ab1` finds `AB1` but not `AB12`. Otherwise containing it is enough.
  const isSought = ({ item, ownerName, orderNo }: FoundLine<Line>, text: string) =>
    [item.styleCode, item.styleName, ownerName, orderNo].some((held) =>
      String(stylePreciseSearch) === '1'
        ? held.toUpperCase() === text.toUpperCase()
        : containsText(held, text),
    );
  // The caller's own entries are spread last, so they add to the common filters or replace those
  // of the same name.
  const lines = matchingRows(found, params, {
    search: { remark: ['remark'], ...search },
    fields: { shopIds: 'shopId', styleIds: 'styleId', colorIds: 'colorId', sizeIds: 'sizeId', ...fields },
    filters: {
      // Only the value 1 restricts the list. Any other value also keeps lines of which nothing can
      // be picked.
      hasStock: ({ item }, value) => value !== '1' || item.pickableNum > 0,
      keyWord: isSought,
      billNo: isSought,
      ...filters,
    },
    ignores: ['combine', 'stylePreciseSearch', ...ignores],
  });
  const isCombined = String(combine) === '1';
  // The type of bill is part of the combined key, so bills of different kinds stay in separate
  // rows even for the same customer and shop.
  const by = ({ bill }: FoundLine<Line>) =>
    isCombined ? [bill.partnerId, bill.shopId, bill.kind.type].join('_') : bill.id;
  const rows = [...sumGroups(lines, { by, sum: [] }).values()].map(({ rows: members }) => {
    // There is one member per line, so a bill with three lines occurs three times. The set
    // compares objects, which works as long as all found lines of a bill hold the same `Bill`
    // object.
    const bills = [...new Set(members.map(({ bill }) => bill))];
    // In a combined row the pay status, warehouse, seller and time are those of the first line's
    // bill, so the order of `found` matters. Ids, numbers and remarks are joined from all its
    // bills.
    const { bill, ownerName, payStatus } = members[0];
    const names = billNames(set, bill);
    return {
      id: bills.map(({ id }) => id).join(),
      orderNos: bills.map(({ billno }) => billno).join(),
      dwName: ownerName,
      payStatus,
      shopId: bill.shopId,
      shopName: names.shop,
      invId: bill.stockShopId,
      sellerName: names.staff,
      firstOrderTime: bill.createdAt,
      remark: [...new Set(bills.map((one) => one.remark).filter(Boolean))].join('，'),
      items: members.map(({ item }) => item),
    };
  });
  // The filters have done their work on the lines, so only the paging is passed on here. Rows come
  // oldest first, with the times compared as texts.
  const { rows: shown, count } = selectRows(rows, pagingOf(params), {
    order: (a, b) => a.firstOrderTime.localeCompare(b.firstOrderTime),
  });
  return { rows: shown, count };
}

/** The barcodes that a text names, as SKU keys. */
export const skusWithBarcode = (set: AccountSet, barcode: string): ReadonlySet<string> =>
  new Set(
    set
      .table(skus)
      .all()
      .filter((sku) => sku.barcode === barcode)
      .map((sku) => skuKey(idsOf(sku))),
  );

export const partnerOf = (set: AccountSet, { partnerId }: Bill) => set.table(partners).find(partnerId);
