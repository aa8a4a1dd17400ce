import { i18n } from '@client/base/i18n/i18n';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { type PayAccountField, type PayWay as PayField, payAccountFields } from '@client/contract/bills';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** Values of the system parameter "sales_cash_autosum": the pay way that takes the bill total. */
export enum BillPayWayType {
  none,
  cash,
  weixin,
  alipay,
  scancodePay,
  card,
}

/** Keys of the pay items. */
export const PayKey = {
  cash: 'finpay_cash',
  card: 'finpay_card',
  remit: 'finpay_remit',
  weixin: 'finpay_weixinpay',
  alipay: 'finpay_alipay',
  mobilePay: 'finpay_mobilePay',
  aggregate: 'aggregate_pay',
  agency: 'finpay_agency',
} as const satisfies Record<string, PayField>;

/**
 * False for money that a logistics company collects, or that is paid by code: it is only expected when a bill is saved, and
 * gives way to what is received at once.
 */
export const isPaidAtOnce = (key: string): boolean => key !== PayKey.agency && key !== PayKey.aggregate;

/** The stored-value item of the sales forms. It is never sent. */
export const BalancePayItemKey = '_balancePay';

interface PayWay {
  key: string;
  title(): string;
  /** Id for `isShowPayWayById`. */
  showId?: string;
  /** Its list in `AccountBanksSvc`. */
  accounts?: 'cardBanks' | 'remitBanks' | 'wxBanks' | 'alipayBanks' | 'mobilePayBanks';
}

export const PAY_WAYS: readonly PayWay[] = [
  { key: PayKey.cash, title: () => i18n.t('cash'), showId: '1' },
  { key: PayKey.card, title: () => i18n.t('cardPay'), showId: '2', accounts: 'cardBanks' },
  { key: PayKey.remit, title: () => i18n.t('remittance'), showId: '3', accounts: 'remitBanks' },
  { key: PayKey.weixin, title: () => i18n.t('wechat'), showId: '4', accounts: 'wxBanks' },
  { key: PayKey.alipay, title: () => i18n.t('alipay'), showId: '5', accounts: 'alipayBanks' },
  { key: PayKey.mobilePay, title: () => i18n.t('scanPay'), showId: '6', accounts: 'mobilePayBanks' },
  { key: PayKey.aggregate, title: () => i18n.t('aggregatePay') },
  { key: PayKey.agency, title: () => i18n.t('agencyPay') },
];

export const findPayWay = (key: string): PayWay | undefined => PAY_WAYS.find((way) => way.key === key);

const accountFields: Partial<Record<string, PayAccountField>> = payAccountFields;

/** The bill field that holds the id of a pay item's account. */
export const accountFieldOf = (key: string) => accountFields[key];

type Params = Pick<BizParamsStore, 'value' | 'isOn'>;
export type DefaultPayKeys = Partial<Record<BillPayWayType, string>>;

const COMMON_DEFAULTS: DefaultPayKeys = {
  [BillPayWayType.cash]: PayKey.cash,
  [BillPayWayType.alipay]: PayKey.alipay,
};

/** The key of the default pay item. A choice that neither the common table nor `keys` has gives the chat app's pay. */
export function defaultPayKey(params: Params, keys: DefaultPayKeys = {}): string | undefined {
  const choice = params.value('sales_cash_autosum');
  if (choice === String(BillPayWayType.none)) return undefined;
  return (
    Object.entries({ ...COMMON_DEFAULTS, ...keys }).find(([way]) => way === choice)?.[1] ?? PayKey.weixin
  );
}

export const purchasePayKey = (params: Params) =>
  defaultPayKey(params, { [BillPayWayType.card]: PayKey.card });

export const salesPayKey = (params: Params) =>
  defaultPayKey(params, {
    [BillPayWayType.card]: PayKey.card,
    [BillPayWayType.scancodePay]: PayKey.mobilePay,
    ...(params.isOn('sales_onlinePay_method') && {
      [BillPayWayType.weixin]: PayKey.aggregate,
      [BillPayWayType.alipay]: PayKey.aggregate,
    }),
  });

/**
 * A signed amount with at most two decimals, the beginning of one ("", "-", "12."), or one with an unclear comma,
 * with which the bill is not saved.
 */
export const isPayAmountText = (text: string): boolean =>
  /^-?\d{0,10}(\.\d{0,2})?$/.test(text) || hasUnclearComma(text);
