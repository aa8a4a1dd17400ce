import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { Amount } from './billLine';

/** "1 pack" or "3 packs", or with the quantity in them "3 packs 36 pcs". */
export const packsText = (count: Amount, quantity = ''): string => {
  const packs = numberOf(count) === 1 ? i18n.t('onePack') : `${count}${i18n.t('group')}`;
  return `${packs}${quantity}`.trim();
};
