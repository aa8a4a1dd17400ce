/*
 * Turns the server's figures about a customer into values ready to show: the key figures, the
 * classes bought most and the ways of payment. The functions keep no state, and they accept
 * partial rows, so they can be called before the data has arrived.
 */
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import type { CollectionRow, CustomerFigures, TakenGoodsRow } from '@client/contract/customers';

const { t } = i18n;

export interface CustomerFigure {
  key: string;
  title: string;
  value: string;
  /** An amount of money. */
  showUnit?: boolean;
  explanation?: string;
}

/** `taken` is the sum row of the goods taken, which arrives after the other figures. */
export function figuresOf(
  { outNum, backNum, backMoney, avgPrice }: Partial<CustomerFigures>,
  { buytimes, saleSum }: Partial<TakenGoodsRow>,
): CustomerFigure[] {
  // The final `map` turns a missing, null or empty value into '0', so the list has the same
  // entries in the same order while data is still loading.
  return [
    { key: 'goodsTakeSomeOneNumber', title: t('_goods.takeNum'), value: outNum },
    { key: 'goodsTakeSomeOneTimes', title: t('_goods.buyTimes'), value: buytimes },
    { key: 'takeGoodsSum', title: t('takeGoodsSum'), value: saleSum, showUnit: true },
    { key: 'backNum', title: t('backNum'), value: backNum },
    { key: 'backSum', title: t('backSum'), value: backMoney, showUnit: true },
    {
      key: 'customerAvgPrice',
      title: t('_customer.customerAvgPrice'),
      value: avgPrice,
      showUnit: true,
      explanation: t('consensusAverageCustomerPrice'),
    },
  ].map((figure) => ({ ...figure, value: String(figure.value || 0) }));
}

export interface ClassRow {
  className: string;
  salenum: number;
}

const CLASS_COUNT = 5;

/** The classes bought most. Goods without a class form one entry, even when there are none. */
export function largestClasses(rows: readonly Partial<TakenGoodsRow>[]): ClassRow[] {
  // Rows without a class are dropped here and added up in `rest`. Rows that share a class name are
  // not merged.
  const named = rows.flatMap(({ className, salenum }) =>
    className ? { className, salenum: Number(salenum ?? 0) } : [],
  );
  const rest = decimalMath.plus(
    0,
    ...rows.filter(({ className }) => !className).map(({ salenum }) => salenum),
  );
  // The entry without a class is sorted like the others and can drop out: with classes of 9, 8, 7,
  // 6 and 5 and a rest of 0, only the five classes remain.
  return [...named, { className: t('noCategory'), salenum: rest }]
    .sort((a, b) => b.salenum - a.salenum)
    .slice(0, CLASS_COUNT);
}

/**
 * Each pair is a field of the row and the key of its label. The order here is the order shown.
 */
const PAY_WAYS = [
  ['weixinpay', 'wechat'],
  ['alipay', 'alipay'],
  ['cash', 'cash'],
  ['card', 'card'],
  ['remit', 'remittance'],
  ['mobilepay', 'scanPay'],
  ['agency', 'agencyPay'],
] as const;

/**
 * Ways with no amount or an amount of 0 are left out. Without a row the list and the text are both
 * empty.
 */
export function getPayWay(row?: Partial<CollectionRow>) {
  const payWays = PAY_WAYS.flatMap(([field, text]) =>
    Number(row?.[field]) ? `${t(text)}:${numberUtil.toThousands(row?.[field])}` : [],
  );
  return { payWays, payDes: payWays.join(' ') };
}
