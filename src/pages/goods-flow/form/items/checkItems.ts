import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';
import { punctuate } from '@client/base/i18n/punctuate';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import type { GoodsFormItem } from './goodsFormItem';

const { t } = i18n;

/** A maximum of 0 means none. */
export const isMaxBelowMin = (max: unknown, min: unknown): boolean =>
  Number(max) > 0 && Number(max) < Number(min);

function isEmpty({ key, value, paramValue }: Readonly<GoodsFormItem>): boolean {
  if (Array.isArray(paramValue)) return paramValue.length === 0;
  const text = textOf(paramValue).trim();
  // A choice with the id "0" and no name means none, but the shop "0" means all shops.
  return !text || (text === '0' && !value && key !== 'shopid');
}

/** Throws the first fault of the visible items, as a message for the user. */
export function checkItems(items: readonly Readonly<GoodsFormItem>[]): void {
  for (const item of items) {
    const title = item.title || t('_goodsForm.pictures');
    if (item.disabled) continue;
    if (item.isRequired && isEmpty(item)) throw new Error(joinWords(title, t('goodsFieldEmptySuffix')));
    const fault = item.valueCheckProcessHandler?.(textOf(item.paramValue))?.errorMsg;
    if (fault) throw new Error(punctuate`${title}：${fault}`);
  }
  const limit = (key: string) => items.find((item) => item.key === key)?.paramValue;
  if (isMaxBelowMin(limit('maxstock'), limit('minstock'))) {
    throw new Error(punctuate`${t('stockLimits')}：${t('maxStockBelowMin')}`);
  }
}
