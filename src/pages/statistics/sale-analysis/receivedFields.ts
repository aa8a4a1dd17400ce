/*
 * Defines how received money is shown, as a total and by payment method. The total takes its parts
 * from the same method fields that lists can spread as columns, so a method added there appears in
 * both.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { ReceivedByMethod } from '@client/contract/saleSums';
import { type FieldValue, type ReportField, salesMoney, textOf } from '@/components/report/reportFields';
import { BizParamsStore } from '@/core/params/BizParamsStore';

/**
 * Hides a missing amount and the text "0".
 */
const method = (title: TextKey): ReportField => ({
  ...salesMoney(title),
  // Intended: "0.00" is shown.
  isLeftOut: (amount) => amount === undefined || amount === '0',
});

/** The received money by payment method. */
export const methodFields: Record<keyof ReceivedByMethod, ReportField> = {
  cash: method('cash'),
  card: method('cardPay'),
  remit: method('remittance'),
  daishou: method('agencyPay'),
  weixinpay: method('wechat'),
  alipay: method('alipay'),
  mobilepay: method('scanPay'),
};

/** The received money of a row. A press lists its payment methods: all of them, or those that were used. */
export const received = ({ listsAll }: { listsAll: boolean }): ReportField => ({
  ...salesMoney(() => i18n.t('someOneMoney', { name: i18n.t('collection') })),
  hasOwnLine: true,
  // Without listsAll, a method needs an amount other than zero: "12.50" stays, while "0.00" and a
  // missing amount drop out. With it, a missing amount counts as 0.
  partsOf: (record) =>
    Object.entries(methodFields)
      .map(([name, field]) => ({ field, amount: (record as Record<string, FieldValue>)[name] }))
      .filter(({ amount }) => listsAll || Number(amount))
      .map(({ field, amount }) => ({
        title: textOf(field.title),
        titleValue: container.resolve(BizParamsStore).transformSensitiveFieldSalesShowMoney(amount ?? 0),
      })),
});
