import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';

/** Why the colour and size page cannot show a bill's quantities of a style, in the current language. */
export const feedbacktextsMap = {
  get owedGoods() {
    return i18n.t('styleAlreadyOwed');
  },
  get notGroupMode() {
    return i18n.t('notGroupMode');
  },
  get differentPrices() {
    return joinWords(i18n.t('itemPrefix'), i18n.t('differentPricesOnBillSuffix'));
  },
  get repeatedSku() {
    return joinWords(i18n.t('itemPrefix'), i18n.t('repeatedOnBillSuffix'));
  },
  get notRestorable() {
    return i18n.t('notRestorable');
  },
};
