/*
 * Turns the text typed for a quantity, price or discount into a line with its amounts worked out
 * again, or into a translated message. These functions write nothing to the store themselves; the
 * caller passes the result on or shows the message. They read the store for rounding, bill type
 * and business parameters, so the same text can be accepted on one bill and refused on another.
 */
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { BillType } from '../../BillType';
import type { CoreBillFormStore } from '../../CoreBillFormStore';
import { isPurchaseKind } from '../../goods/billKinds';
import type { QuantityLimits } from '../../line-editor/editorRules';
import { takesReturns, withReturnSign } from '../../line-editor/typedReturns';
import { type BillLine, isSpecialPriceSKU } from '../../lines/billLine';
import { lineAmount } from '../../money/lineAmount';
import { priceLine } from '../../money/priceLine';
import { cutDown, round } from '../../money/rounding';

/** A changed copy of the line, or the message with which the input is refused. */
export type LineEdit = BillLine | string;

/**
 * The order of steps matters. The return sign is put on the text first, so the check for negative
 * numbers sees the final sign. Zero is tested after rounding, so a fraction that rounds to 0 is
 * refused like a typed 0.
 */
export function changeNum(
  store: CoreBillFormStore,
  line: BillLine,
  text: string,
  limits: QuantityLimits = {},
): LineEdit {
  if (!numberUtil.isNumber(text)) return i18n.t('enterNumber');
  const typed = takesReturns(line, limits) ? withReturnSign(text) : text;
  const num = round(typed, store.getNumRound());
  // Counting none of a SKU is a result of a stock count.
  if (num === 0 && store.billType !== BillType.check) return i18n.t('quantityNotZero');
  if (num < 0 && limits.noBeNegative) return i18n.t('quantityBelowZero');

  // The amount is worked out from the copy, which already holds the new quantity.
  const changed = { ...line, num };
  changed.total = lineAmount(changed, store.sysSetting.skuPriceRound);
  // The group count is renewed only when group sales are on and the group size is above 0, which
  // also rules out a division by zero. Otherwise the copy keeps the old groupnum.
  const perGroup = numberOf(line.numberOfGroup);
  if (store.bizParamStore.isSaleGroup() && perGroup > 0) {
    changed.groupnum = cutDown(decimalMath.divide(num, perGroup));
  }
  kwlog(`数量变化${num}，${changed.groupnum}`);
  return changed;
}

/**
 * The limit applies to the rounded price, so a tiny amount that rounds to 0 is refused too, unless
 * the bill is of a purchase kind or the parameter allows it.
 */
export function changePrice(store: CoreBillFormStore, line: BillLine, text: string): LineEdit {
  if (!numberUtil.isNumber(text)) return i18n.t('enterNumber');
  const price = round(text, store.priceRound);
  const allowsNoPrice = isPurchaseKind(store.billType) || store.bizParamStore.isOn('sales_allownoprice');
  if (price <= 0 && !allowsNoPrice) return i18n.t('enterPriceAboveZero');
  return priceLine({ ...line, price }, store.sysSetting);
}

/**
 * The discount is a factor: 0.5 turns a price of 10 into 5. A value above 1 would raise the price
 * and needs its own setting, while exactly 1 always passes.
 */
export function changeDiscount(store: CoreBillFormStore, line: BillLine, text: string): LineEdit {
  const discount = numberUtil.getNumber(text);
  if (discount <= 0) return i18n.t('discountMustBePositive');
  if (discount > 1 && !store.discoThanOneOpen) return i18n.t('bill.discountAboveOne');
  return priceLine(line, store.sysSetting, discount);
}

/** The remark of such a line is the name of its function note. */
const FUNCTION_NOTES = ['32', '64'];

/**
 * A special price guards the remark only on sales and sale orders in pro mode, and there the
 * business parameter decides. The capability is compared as text, so a number matches as well.
 */
export function canEditRemark(store: CoreBillFormStore, line: BillLine): boolean {
  if (FUNCTION_NOTES.includes(String(line.capability))) return false;
  const isGuarded =
    [BillType.Sale, BillType.SaleOrder].includes(store.billType) &&
    isSpecialPriceSKU(line) &&
    store.usertStore.isProProductMode;
  return !isGuarded || store.bizParamStore.canEditSpecialPriceMatRem();
}

/**
 * The two missing values mean opposite things: an undefined allowed counts as no, a missing check
 * counts as yes. The check is not called at all unless allowed is true.
 */
export const priceEditable = (
  allowed: boolean | undefined,
  check: ((line: BillLine) => boolean) | undefined,
  line: BillLine,
): boolean => Boolean(allowed) && (check?.(line) ?? true);
