import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberUtil } from '@client/base/math/numberUtil';
import { isPayAmountText } from '@/billing/money/payWays';
import type { FormItem } from '@/components/form-edit/formItem';

/** The fields of an item for an amount of money. */
export const amountInput = {
  keyboardType: 'numeric',
  maxLength: 10,
  valueCheckProcessHandler: (text: string) =>
    isPayAmountText(text) ? undefined : { errorMsg: i18n.t('enterValidAmount') },
} as const satisfies Partial<FormItem>;

/** Throws unless the item holds an amount above 0, or another one than 0 if it may be negative. */
export function checkAmount(item: Pick<FormItem, 'title' | 'paramValue'> | undefined, mayBeNegative = false) {
  const text = String(item?.paramValue ?? '');
  const refuse = (reason: TextKey) => new Error(punctuate`${item?.title}：${i18n.t(reason)}`);
  if (!isPayAmountText(text) || !numberUtil.isNumber(text)) throw refuse('enterValidAmount');
  if (Number(text) < 0 && !mayBeNegative) throw refuse('_finance.aboveZero');
  if (!Number(text)) throw refuse(mayBeNegative ? '_finance.notZero' : '_finance.aboveZero');
}
