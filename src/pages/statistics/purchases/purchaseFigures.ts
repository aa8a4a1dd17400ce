/*
 * Defines the figures of the purchase reports: how each is titled and shown, and in which order
 * they are listed for sorting and totals. The money field carries a check of the user's rights
 * that is made when the field is asked for.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { PurchaseFigures } from '@client/contract/purchaseSums';
import { cost, quantity, type ReportField, text } from '@/components/report/reportFields';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;

/** Left out, instead of masked, for users who may not see purchase prices. */
const visibleCost = (title: TextKey): ReportField => ({
  ...cost(title),
  // Resolved at each call, so that loading this module does not need the store yet.
  isOffered: () => container.resolve(BizParamsStore).isSensitivePurprice(),
});

/**
 * The Record type makes the compiler demand an entry for each key of PurchaseFigures. askcountnum
 * is built from a text field, so isFigure is set by hand.
 */
export const purchaseFields: Record<keyof PurchaseFigures, ReportField> = {
  num: quantity('num'),
  asknum: quantity(() => t('someOneNumber', { name: t('_table.purchase') })),
  diffnum: quantity('backNum'),
  askcountnum: { ...text(() => t('someOneTimes', { name: t('_table.purchase') }), '0'), isFigure: true },
  total: visibleCost('money'),
};

export const PURCHASE_SUMS = ['num', 'asknum', 'total', 'askcountnum', 'diffnum'] as const;
