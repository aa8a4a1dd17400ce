import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import type { BillCollection } from '@client/contract/collections';

type Amounts = Pick<
  BillCollection,
  'finpayWeixinpay' | 'finpayAlipay' | 'cash' | 'card' | 'remit' | 'mobilepay' | 'agency'
>;

/** What the customer was let off, or got back less. */
export function chargeDescription(payFavor: string | undefined): string {
  const favor = numberOf(payFavor);
  return favor
    ? `${i18n.t(favor < 0 ? 'refundedLessPrefix' : 'collectedLessPrefix')}:${Math.abs(favor)}`
    : '';
}

/** How a collection was paid, as in "Alipay:5 Cash:50". */
export function payDescription(collection: Amounts): string {
  const part = (title: string, amount: string | undefined) => (numberOf(amount) ? `${title}:${amount}` : '');
  const { t } = i18n;
  return [
    part(t('wechat'), collection.finpayWeixinpay),
    // Intended: no blank between these two.
    part(t('alipay'), collection.finpayAlipay),
    part(` ${t('cash')}`, collection.cash),
    part(` ${t('card')}`, collection.card),
    part(` ${t('remittance')}`, collection.remit),
    part(` ${t('scanPay')}`, collection.mobilepay),
    part(` ${t('agencyPay')}`, collection.agency),
  ].join('');
}
