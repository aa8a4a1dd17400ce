import { numberUtil } from '@client/base/math/numberUtil';
import type { CoreBillFormStore } from '../CoreBillFormStore';

export const DISCOUNT_KEY = 'maindiscount';

/** Sends a typed bill discount and re-prices the lines, by default with `reprice`. False when the text is refused. */
export function takeBillDiscount(
  store: CoreBillFormStore,
  text: string,
  onChange = () => store.reprice({ refillPay: true }),
): boolean {
  const discount = numberUtil.getNumber(text);
  if (discount <= 0 || (discount > 1 && !store.discoThanOneOpen)) return false;
  if (discount !== Number(store.maindiscountValue)) {
    store.updateFormItemPropsForKey(DISCOUNT_KEY, { paramValue: String(discount) });
    onChange();
  }
  return true;
}
