import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { Amount } from '../lines/billLine';
import { packsText } from '../lines/packsText';

export interface SumItem {
  title: string;
  value: Amount;
  hide?: boolean;
  isMoney?: boolean;
  /** The bill total, which a bottom bar shows larger. */
  isMain?: boolean;
}

/** The groups of a bottom bar. A group may be empty. */
export type SumGroups = SumItem[][];

export interface BillSums {
  readonly totalnum: number;
  readonly totalsum: number;
  readonly totalPositiveNum: number;
  readonly totalPositiveAmount: number;
  readonly totalNegativeNum: number;
  readonly totalNegativeAmount: number;
  readonly totalGroupNum: number;
  readonly totalPlusGroupNum: number;
  readonly totalMinusGroupNum: number;
  readonly isBothTakeAndReturnGroupNum: boolean;
  readonly billUnit: string;
  /** With later payments. */
  readonly receivedSum: number;
  readonly finpayVerifySum: number;
  readonly finpayBalance: number;
  /** What the partner's balance pays of what is open. */
  readonly paidByBalance?: number;
  /** See `BillPayment`. */
  readonly moneyNow?: number;
  readonly openNow?: number;
}

export const sumItem = (label: string, value: Amount): SumItem => ({ title: `${label}:`, value });

export const moneyItem = (label: string, value: Amount): SumItem => ({
  ...sumItem(label, value),
  isMoney: true,
});

/** A deduction is negative, since it lowers the amount due. */
export const verifiedSum = ({ finpayVerifySum }: BillSums): SumItem[] =>
  finpayVerifySum
    ? [moneyItem(i18n.t(finpayVerifySum > 0 ? 'deduction' : 'repayment'), -finpayVerifySum)]
    : [];

const paidGroup = (sums: BillSums, isPurchase = false) => [
  moneyItem(i18n.t(isPurchase ? 'actuallyPay' : 'realReceive'), sums.receivedSum),
  ...verifiedSum(sums),
];

/** Money that changes hands when a saved bill is saved again. */
function nowItem(amount: number, isPurchase = false): SumItem {
  const titles = isPurchase ? (['payNow', 'getBackNow'] as const) : (['collectNow', 'payBackNow'] as const);
  return moneyItem(i18n.t(titles[amount < 0 ? 1 : 0]), Math.abs(amount));
}

export const moneyNowItem = ({ moneyNow }: BillSums, isPurchase?: boolean): SumItem[] =>
  moneyNow ? [nowItem(moneyNow, isPurchase)] : [];

/** Names what a bill leaves over, or still owes. */
export const balanceTitle = (balance: number) =>
  i18n.t(balance > 0 ? '_billing.thisBillBalance' : '_billing.thisBillOwe');

function balanceGroup({ finpayBalance, paidByBalance }: BillSums): SumItem[] {
  const balance = decimalMath.plus(finpayBalance, paidByBalance);
  return balance ? [moneyItem(balanceTitle(balance), Math.abs(balance))] : [];
}

/** For the foot of the form only. The settlement page has a row for stored value. */
const storedValueItem = ({ paidByBalance }: BillSums) =>
  paidByBalance ? [moneyItem(i18n.t('storedValue'), paidByBalance)] : [];

/** The groups of the settlement page: quantities, total, amount paid, balance, and what is due now on a saved bill. */
export function settlementSums(
  sums: BillSums,
  { takeLabel, isPurchase }: Pick<BottomSumOptions, 'isPurchase'> & { takeLabel: string },
): SumGroups {
  const { openNow } = sums;
  const now = openNow === undefined ? moneyNowItem(sums, isPurchase) : [nowItem(openNow, isPurchase)];
  const side = (label: string, num: number, amount: number) =>
    `${label}:${Math.abs(num)}/${Math.abs(amount)}`;
  const taken = side(takeLabel, sums.totalPositiveNum, sums.totalPositiveAmount);
  const returned = side(i18n.t('goodsReturn'), sums.totalNegativeNum, sums.totalNegativeAmount);
  return [
    [
      sumItem(i18n.t('totalNum'), sums.totalnum),
      ...(sums.totalNegativeNum < 0 ? [{ title: `${taken} ${returned}`, value: '' }] : []),
    ],
    [moneyItem(i18n.t('totalSum'), sums.totalsum)],
    paidGroup(sums, isPurchase),
    balanceGroup(sums),
    ...(now.length ? [now] : []),
  ];
}

export interface BottomSumOptions {
  /** The shop pays instead of receiving. */
  isPurchase?: boolean;
  /** False: everything but the total quantity is marked `hide`. */
  showMoney: boolean;
  /** False: amounts are left out altogether. */
  moneyRight?: boolean;
  /** Hands are shown. */
  byGroup?: boolean;
  /** The take and return split is shown when the returned quantity is below this. Default: 0. */
  returnsBelow?: number;
}

function splitGroup(
  sums: BillSums,
  { moneyRight = true, byGroup, returnsBelow = 0 }: BottomSumOptions,
): SumItem[] {
  const inHands = byGroup && sums.isBothTakeAndReturnGroupNum;
  const side = (label: string, hands: number, num: number, amount: number) => {
    const quantity = inHands ? packsText(Math.abs(hands), `${Math.abs(num)}${sums.billUnit}`) : Math.abs(num);
    return `${label}:${quantity}${moneyRight ? `/${Math.abs(amount)}` : ''}`;
  };
  const taken = side(
    i18n.t('goodsTake'),
    sums.totalPlusGroupNum,
    sums.totalPositiveNum,
    sums.totalPositiveAmount,
  );
  const returned = side(
    i18n.t('goodsReturn'),
    sums.totalMinusGroupNum,
    sums.totalNegativeNum,
    sums.totalNegativeAmount,
  );
  return [
    ...(sums.totalNegativeNum < Math.min(0, returnsBelow) ? [`${taken} ${returned}`] : []),
    ...(byGroup && !inHands ? [`${i18n.t('groupNum')}:${sums.totalGroupNum}`] : []),
  ].map((title) => ({ title, value: '' }));
}

/** The groups of a form's bottom bar: take and return, totals, amount paid, balance with what is paid now. */
export function bottomSums(sums: BillSums, options: BottomSumOptions): SumGroups {
  const { showMoney, moneyRight = true, isPurchase } = options;
  const hidable = (items: SumItem[]) => items.map((entry) => ({ ...entry, hide: !showMoney }));
  const money = (items: SumItem[]) => (moneyRight ? hidable(items) : []);
  return [
    hidable(splitGroup(sums, options)),
    [
      sumItem(i18n.t('totalNum'), sums.totalnum),
      ...money([{ ...moneyItem(i18n.t('totalSum'), sums.totalsum), isMain: true }]),
    ],
    money(paidGroup(sums, isPurchase)),
    money([...moneyNowItem(sums, isPurchase), ...storedValueItem(sums), ...balanceGroup(sums)]),
  ];
}

/** Those of an order: packs, totals, deposit, balance. A verified sum is shown whatever the rights. */
export function orderSums(sums: BillSums, options: BottomSumOptions): SumGroups {
  const [, totals = [], paid = [], balance = []] = bottomSums(sums, options);
  const packs = options.byGroup ? [sumItem(i18n.t('packs'), sums.totalGroupNum)] : [];
  return [packs, totals, [...paid.slice(0, 1), ...verifiedSum(sums)], balance];
}

export const withoutHiddenSums = (groups: SumGroups): SumGroups =>
  groups.map((group) => group.filter(({ hide }) => !hide));
