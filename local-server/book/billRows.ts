import { BillState } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { containsText } from '../core/selectRows';
import { colorEntries, sizeEntries } from '../seed/dictionaries';
import { styles } from '../seed/goods';
import { staff } from '../seed/organisation';
import { partners } from '../seed/partners';
import type { Bill, SkuIds } from './Bill';
import { bookOf } from './bookOf';
import { stockPlaceName } from './stockPlaces';

/** Building blocks for lists of bills. */

export const billNames = (set: AccountSet, bill: Bill) => ({
  partner: nameOf(set, partners, bill.partnerId),
  shop: stockPlaceName(set, bill.shopId),
  staff: nameOf(set, staff, bill.staffId),
  operator: nameOf(set, staff, bill.operatorId),
  state: bill.state === BillState.disabled ? set.say(['已作废', 'Voided']) : '',
});

export const skuNames = (set: AccountSet, { styleId, colorId, sizeId }: SkuIds) => ({
  style: set.table(styles).get(styleId),
  color: nameOf(set, colorEntries, colorId),
  size: nameOf(set, sizeEntries, sizeId),
});

/** Names an SKU in a message. */
export function skuText(set: AccountSet, sku: SkuIds): string {
  const { style, color, size } = skuNames(set, sku);
  return `${style.code} ${color} ${size}`;
}

export const flagOf = (isSet: boolean | number) => (isSet ? '1' : '0');

export const newestFirst = (a: { id: string }, b: { id: string }) => Number(b.id) - Number(a.id);

/** Filters by the lowest and the highest bill number. */
export const numberFilters = {
  id1: ({ billno }: { billno: string }, lowest: string) => billno >= lowest.toUpperCase(),
  id2: ({ billno }: { billno: string }, highest: string) =>
    billno.slice(0, highest.length) <= highest.toUpperCase(),
};

/** Filters of a list whose row ids are bill ids: by style id, and by a text in a style's code or name. */
export function styleFilters(set: AccountSet) {
  const linesOf = ({ id }: { id: string }) => bookOf(set).get(id).lines;
  return {
    byId: (row: { id: string }, styleId: string) => linesOf(row).some((line) => line.styleId === styleId),
    byText: (row: { id: string }, text: string) =>
      linesOf(row).some(({ styleId }) => {
        const { code, name } = set.table(styles).get(styleId);
        return containsText(code, text) || containsText(name, text);
      }),
  };
}
