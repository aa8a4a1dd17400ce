import { i18n } from '@client/base/i18n/i18n';

/** Why the colour and size page cannot show a bill's quantities of a style, in the current language. */
export const feedbacktextsMap = {
  get owedGoods() {
    return i18n.t('D8Ib6Q');
  },
  get notGroupMode() {
    return i18n.t('notGroupMode');
  },
  get differentPrices() {
    return `${i18n.t('QS9A+g')} ${i18n.t('xfUHqg')}`;
  },
  get repeatedSku() {
    return `${i18n.t('QS9A+g')} ${i18n.t('OGrFqA')}`;
  },
  get notRestorable() {
    return i18n.t('notRestorable');
  },
};
