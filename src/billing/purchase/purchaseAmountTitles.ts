import { i18n } from '@client/base/i18n/i18n';

/** The labels of what was due and what was paid on a saved purchase. */
export const purchaseAmountTitles = (): [due: string, paid: string] => [
  i18n.t('someOneMoney', { name: i18n.t('needPay') }),
  i18n.t('someOneMoney', { name: i18n.t('actuallyPay') }),
];
