/*
 * Words a refund flag: '1' reads as refunded, anything else as paid.
 */
import { i18n } from '@client/base/i18n/i18n';

export const paymentState = (refundFlag: string): string =>
  i18n.t(refundFlag === '1' ? '_detail.refunded' : 'paid');
