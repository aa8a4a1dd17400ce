import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { isLostByRounding } from '@/billing/money/rounding';
import { isReturnItem, type SizeItem } from '../detail/colorSections';
import { enteredQuantity } from '../detail/itemQuantities';
import type { SelectMatDetailStore as Store } from '../detail/SelectMatDetailStore';

const QUANTITY_DIGITS = 2;

// What the page does with a step or a typed text. Without `item`, it comes from the title row and is for all rows.

function changeQuantity(store: Store, value: number, replace: boolean, item?: SizeItem) {
  if (!item) {
    if (store.switchShowMode) store.addNumForAll(value, replace);
    else store.addNumForSection(value, store.currentColorSectionSID, replace);
  } else if (store.switchShowMode || (store.canUseNewStyle && !store.mutipleSelectEnable)) {
    store.addOrReplaceNumForSizeItem(value, item, replace);
  } else {
    store.addNumForSizeItem(value, item, replace);
  }
}

export const stepQuantity = (store: Store, step: number, item?: SizeItem): void =>
  changeQuantity(store, step, false, item);

/** Whether the row takes no quantity below 0. Where returns have rows of their own, no other row does. */
export const refusesReturn = (store: Store, item?: SizeItem): boolean =>
  store.noBeNegative || (store.canUseNewStyle && !(item && isReturnItem(item)));

/** Tells the user so. */
function isTooSmall(text: string, digits: number): boolean {
  const isLost = isLostByRounding(text, digits);
  if (isLost) toast.show(i18n.t('wouldCountAsZero'));
  return isLost;
}

/**
 * An emptied field counts 0, but in a stock count the goods are not counted then. In the row of a return the minus sign
 * may be left out.
 */
export function enterQuantity(store: Store, text: string, item?: SizeItem): void {
  if (!text.trim()) {
    const entered = item && enteredQuantity(item, store.useByGroup);
    // Without this, an emptied one-hand row at 0 would clear the sizes of its colour.
    if (entered === 0 && !item?.isTyped) return;
    if (store.takesZero) {
      if (item) stepQuantity(store, -(entered ?? 0), item);
      return;
    }
  }
  if (isTooSmall(text, QUANTITY_DIGITS)) return;
  const typed = numberUtil.toFixed(numberUtil.getNumber(text), QUANTITY_DIGITS);
  const value = item && store.takesReturns(item) && typed > 0 ? -typed : typed;
  if (value < 0 && refusesReturn(store, item)) toast.show(i18n.t('quantityBelowZero'));
  else if (value > 0 && store.isOnlyReturnGoods) toast.show(i18n.t('billForReturnsOnly'));
  else changeQuantity(store, value, true, item);
}

/** Nothing for an emptied field, and without the right to change prices. */
function priceOf(store: Store, text: string): number | undefined {
  if (store.hasEditPricePermission)
    return numberUtil.isNumber(text) ? numberUtil.toFixed(text, store.round) : undefined;
  toast.show(i18n.t('noPermission'));
  return undefined;
}

export function enterRowPrice(store: Store, text: string, item?: SizeItem): void {
  if (isTooSmall(text, store.round)) return;
  const price = priceOf(store, text);
  if (item && store.switchShowMode) store.updatePriceForNew(price, item);
  else store.updateItemPrice(price, !item, item);
}

export function enterStylePrice(store: Store, text: string): void {
  if (isTooSmall(text, store.round)) return;
  const price = priceOf(store, text);
  if (price !== undefined) store.prices.enterPrice(price);
}

export function handleDiscountChange(store: Store, text: string): void {
  const typed = numberUtil.getNumber(text);
  const discount = numberUtil.toFixed(typed, 3);
  if (discount <= 0 || (typed > 1 && !store.discoThanOneOpen))
    toast.show(i18n.t('enterValidGoodsDiscount'), 2);
  else store.prices.enterDiscount(discount);
}
