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
    { actionType: 'replacePrice', title: i18n.t('rAQyGA'), subTitle: i18n.t('oEEHbA') },
    { actionType: 'opPrice', title: i18n.t('c12hkA'), subTitle: i18n.t('/lJR/A') },
  ],
  modifyNum: [
    { actionType: 'replaceNum', title: i18n.t('nXF9yQ'), subTitle: i18n.t('xdVpzQ') },
    { actionType: 'opNum', title: i18n.t('PS4THQ'), subTitle: i18n.t('rLmgAA') },
  ],
  modifyDiscount: [{ actionType: 'replaceDiscount', title: i18n.t('htnDLQ'), subTitle: i18n.t('BF+PiQ') }],
});
