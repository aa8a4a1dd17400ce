import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { GoodsFormResult, GoodsRecord } from '@client/contract/goods';
import type { Id } from '@client/contract/session';

export const colorSizeKey = (colorId: Id, sizeId: Id): string => `${colorId}_${sizeId}`;

/** The record of a form load, with its extra prices merged in. Throws for a refusal or broken `extPrices`. */
export function readGoodsRecord(result: GoodsFormResult | undefined): GoodsRecord {
  if (!result || (result.errorCode && !sameId(result.errorCode, 0)) || result.msgId)
    throw new Error(result?.error || i18n.t('loadFailedRetry'));
  const extraPrices: object[] = result.extPrices ? JSON.parse(result.extPrices) : [];
  return Object.assign({}, result, ...extraPrices);
}
