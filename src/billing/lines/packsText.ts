import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { Amount } from './billLine';

/** "1 pack " or "3 packs ". The space separates it from a quantity that follows. */
export const packsText = (count: Amount): string =>
  numberOf(count) === 1 ? i18n.t('onePack') : `${count}${i18n.t('group')}`;
