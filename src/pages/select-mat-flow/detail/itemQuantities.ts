import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import { groupBy } from '@client/base/util/groupBy';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { type Amount, type BillLine, getSKUKey, getSkuKey } from '@/billing/lines/billLine';
import { restAfter } from '@/billing/lines/restQuantity';
import { lineAmount } from '@/billing/money/lineAmount';
import { totalNumOf } from '../list/pickedLines';
import {
  isReturnItem,
  mapItems,
  ofColor,
  type SectionFilter,
  type Sections,
  type SizeItem,
} from './colorSections';
import { pricedFor, priceOf } from './itemPrices';

export interface QuantityRules {
  useByGroup: boolean;
  /** Sales stay at zero or above, and returns go on return items. */
  canUseNewStyle: boolean;
  noBeNegative?: boolean;
  isOnlyReturnGoods?: boolean;
}

export interface Quantities {
  num?: Amount;
  groupnum?: Amount;
}

/** A quantity that was computed outside the page. */
export interface ComputedQuantity extends Quantities {
  styleId: Id;
  colorId: Id;
  sizeId: Id;
  total?: Amount;
  numberOfGroup?: Amount;
}

const AMOUNT_DIGITS = 2;

export function withQuantities(item: SizeItem, { num, groupnum }: Quantities): SizeItem {
  const counted = { ...pricedFor(item, numberOf(num)), num: numberOf(num), groupnum: numberOf(groupnum) };
  // Only the row of a modified line has a quantity that is still to deliver.
  if (item.restNum !== undefined) counted.restNum = restAfter(item, counted.num);
  return { ...counted, total: lineAmount(counted, AMOUNT_DIGITS) };
}

/** The quantity as the user enters it: groups or pieces. */
export const enteredQuantity = (item: SizeItem, useByGroup: boolean): number =>
  useByGroup ? item.groupnum : item.num;

export const quantityAfter = (
  item: SizeItem,
  value: number,
  replace: boolean,
  useByGroup: boolean,
): number => (replace ? value : decimalMath.plus(enteredQuantity(item, useByGroup), value));

function isAllowed(item: SizeItem, quantity: number, rules: QuantityRules): boolean {
  const mustNotSell = rules.isOnlyReturnGoods || (rules.canUseNewStyle && isReturnItem(item));
  const mustNotReturn = rules.noBeNegative || (rules.canUseNewStyle && !isReturnItem(item));
  return Number.isFinite(quantity) && !(mustNotSell && quantity > 0) && !(mustNotReturn && quantity < 0);
}

/** The item after `value` was added to its quantity or replaced it; the same item when a rule refuses that. */
export function changeQuantity(
  item: SizeItem,
  value: number,
  replace: boolean,
  rules: QuantityRules,
): SizeItem {
  const quantity = quantityAfter(item, value, replace, rules.useByGroup);
  if (!isAllowed(item, quantity, rules)) return item;
  if (rules.useByGroup && item.numberOfGroup <= 0) {
    kwlog(`size ${item.show_mat_propdres_sizeid} has no pieces per group`);
    return item;
  }
  const groupnum = rules.useByGroup ? numberUtil.toFixed(quantity) : 0;
  const pieces = rules.useByGroup ? decimalMath.times(groupnum, item.numberOfGroup) : quantity;
  const num = numberUtil.toFixed(pieces, getNumRound());
  return { ...withQuantities(item, { num, groupnum }), isModify: true, isTyped: replace };
}

/** A return item for the SKU of a size item. It does not stand for the size item's bill line. */
export const getNewReturnItem = (sizeItem: SizeItem, values: Quantities = {}): SizeItem => ({
  ...withQuantities(sizeItem, values),
  key: `${sizeItem.key}_return`,
  __return_item_flag: true,
  pk: undefined,
  billid: undefined,
  restNum: undefined,
  originNum: undefined,
  repeatIndex: undefined,
  rem: undefined,
  capability: undefined,
  isModify: undefined,
  isTyped: undefined,
});

export const hasReturnItem = (items: readonly SizeItem[], sizeId: Id): boolean =>
  items.some((item) => isReturnItem(item) && sameId(item.mat_propdres_sizeid, sizeId));

/** Adds a return item after the item of a size, in each of the sections that has that size and none yet. */
export function addReturnItems(
  sections: Sections,
  sizeId: Id,
  where: SectionFilter,
  make: (sizeItem: SizeItem) => SizeItem,
): Sections {
  return sections.map((section) => {
    if (!where(section) || hasReturnItem(section.detailItems, sizeId)) return section;
    const detailItems = section.detailItems.flatMap((item) =>
      sameId(item.mat_propdres_sizeid, sizeId) ? [item, make(item)] : [item],
    );
    return { ...section, detailItems };
  });
}

const isReturnLine = (line: BillLine) => (numberOf(line.groupnum) || numberOf(line.num)) < 0;

/** Whether the item is the one that shows the bill's line: a taken quantity is on its size item, a returned one on a return item. */
const showsLine = (item: SizeItem, line: BillLine) =>
  getSKUKey(item) === getSKUKey(line) && isReturnItem(item) === isReturnLine(line);

const withRowFor = (sections: Sections, line: BillLine): Sections =>
  isReturnLine(line)
    ? addReturnItems(sections, line.mat_propdres_sizeid, ofColor(line.mat_propdres_colorid), getNewReturnItem)
    : sections;

const withLine = (item: SizeItem, line: Partial<BillLine>): SizeItem => ({
  ...withQuantities(item, line),
  pk: line.pk,
  rem: line.rem,
  capability: line.capability,
  isTyped: line.num !== undefined,
});

/** Shows a bill's line on the page. */
export const restoreLine = (sections: Sections, line: BillLine): Sections =>
  mapItems(
    withRowFor(sections, line),
    (item) => (showsLine(item, line) ? withLine(item, line) : item),
    ofColor(line.mat_propdres_colorid),
  );

/** Shows the bill's lines in place of its `former` ones. Items that the user has changed keep their quantities. */
export function followLines(
  sections: Sections,
  former: readonly BillLine[],
  lines: readonly BillLine[],
): Sections {
  return mapItems(lines.reduce(withRowFor, sections), (item) => {
    const [before, now] = [former, lines].map((list) => list.find((line) => showsLine(item, line)));
    const isTyped = item.isModify || item.num !== numberOf(before?.num);
    if (!isTyped && item.num !== numberOf(now?.num)) return withLine(item, now ?? {});
    // The page has no field for remarks and notes, so the bill's are always the latest.
    if (!now || (now.rem === item.rem && now.capability === item.capability)) return item;
    return { ...item, rem: now.rem, capability: now.capability };
  });
}

/**
 * Puts what was entered on a page on the rows of the same style after it was loaded again. Rows with a typed price keep it,
 * and so do all if `keepsPrices`.
 */
export function keepRows(sections: Sections, former: Sections, keepsPrices: boolean): Sections {
  const rows = new Map(former.flatMap(({ detailItems }) => detailItems.map((item) => [item.key, item])));
  const returned = [...rows.values()].filter(isReturnItem);
  return mapItems(returned.reduce(withRowFor, sections), (item) => {
    const old = rows.get(item.key);
    if (!old) return item;
    const { isModify, isTyped, total, oppositePrice, loadLastPriceFlag: isFinal } = old;
    const counted = { ...withQuantities(item, old), isModify, isTyped };
    return keepsPrices || isFinal ? { ...counted, ...priceOf(old), oppositePrice, total } : counted;
  });
}

/**
 * How many of the entered pieces are not among the `added` ones, also if others were taken off in exchange. Below 0 if
 * pieces were only taken off.
 */
export function unaddedNum(entered: readonly BillLine[], added: readonly BillLine[]): number {
  const [now, before] = [entered, added].map((lines) => groupBy(lines, (line) => getSkuKey(line)));
  const changes = [...new Set([...now!.keys(), ...before!.keys()])].map((key) =>
    decimalMath.minus(totalNumOf(now!.get(key)), totalNumOf(before!.get(key))),
  );
  const gains = changes.filter((change) => change > 0);
  return decimalMath.plus(0, ...(gains.length ? gains : changes));
}

/** Writes a quantity into its size item without any check. */
export function writeQuantity(sections: Sections, line: ComputedQuantity, useByGroup: boolean): Sections {
  const write = (item: SizeItem): SizeItem => {
    const written = withQuantities(item, { num: line.num, groupnum: useByGroup ? line.groupnum : 0 });
    const numberOfGroup = (useByGroup && numberOf(line.numberOfGroup)) || item.numberOfGroup;
    return { ...written, numberOfGroup, total: line.total ?? written.total };
  };
  const isTarget = (item: SizeItem) =>
    !isReturnItem(item) &&
    sameId(item.mat_propdres_styleid, line.styleId) &&
    sameId(item.mat_propdres_sizeid, line.sizeId);
  return mapItems(sections, (item) => (isTarget(item) ? write(item) : item), ofColor(line.colorId));
}
