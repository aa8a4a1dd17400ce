/*
 * Lists the actions offered for each kind of batch change: prices and quantities can be replaced
 * or shifted by an amount, a discount can only be replaced. The list is built by a function, so
 * the texts are translated at each call and not once when the module loads.
 */
import { i18n } from '@client/base/i18n/i18n';

export type ModifyType = 'modifyPrice' | 'modifyNum' | 'modifyDiscount';

export interface BatchAction {
  actionType: 'replacePrice' | 'opPrice' | 'replaceNum' | 'opNum' | 'replaceDiscount';
  title: string;
  subTitle: string;
}

/** The bottom buttons of the batch editor. */
export const batchActions = (): Record<ModifyType, BatchAction[]> => ({
  modifyPrice: [
    { actionType: 'replacePrice', title: i18n.t('setPriceForAll'), subTitle: i18n.t('samePriceForAll') },
    { actionType: 'opPrice', title: i18n.t('raiseOrLowerPrice'), subTitle: i18n.t('bySameAmount') },
  ],
  modifyNum: [
    { actionType: 'replaceNum', title: i18n.t('setQuantityForAll'), subTitle: i18n.t('sameQuantityForAll') },
    { actionType: 'opNum', title: i18n.t('addOrSubtractQuantity'), subTitle: i18n.t('bySameQuantity') },
  ],
  modifyDiscount: [
    {
      actionType: 'replaceDiscount',
      title: i18n.t('setDiscountForAll'),
      subTitle: i18n.t('sameDiscountForAll'),
    },
  ],
});
