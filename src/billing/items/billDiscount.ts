import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { itemText } from './billFormItem';

export const DISCOUNT_KEY = 'maindiscount';

/** Why a typed bill discount is refused; nothing for a valid one. */
export function discountFault({ discoThanOneOpen }: CoreBillFormStore, text: string): string | undefined {
  const discount = numberUtil.getNumber(text);
  if (discount <= 0) return i18n.t('discountMustBePositive');
  return discount > 1 && !discoThanOneOpen ? i18n.t('bill.discountAboveOne') : undefined;
}

/** The fault of a refused text that the discount's input still shows. */
export function shownDiscountFault(store: CoreBillFormStore): string | undefined {
  const item = store.fromItemsMap.get(DISCOUNT_KEY);
  const text = item && !item.hidden ? itemText(item).trim() : '';
  return text && text !== store.maindiscountValue ? discountFault(store, text) : undefined;
}

/** Sends a typed bill discount, and by default gives it to the lines. A refused text changes nothing. */
export function takeBillDiscount(
  store: CoreBillFormStore,
  text: string,
  onChange = () => store.prices.applyDiscount({ refillPay: true }),
): void {
  const discount = numberUtil.getNumber(text);
  if (discountFault(store, text) || discount === Number(store.maindiscountValue)) return;
  store.updateFormItemPropsForKey(DISCOUNT_KEY, { paramValue: String(discount) });
  onChange();
}
