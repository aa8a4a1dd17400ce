/*
 * Turns provider records into rows, figures and table items ready for display, with translated
 * titles. The builders hold no state, and amounts of money go through a mask supplied by the
 * caller, so who may see them is decided outside. `goodsItemOf` and `goodsColumns` meet on key
 * names: a column's `dataIndex` must exist in `tableData`, or the column has nothing to show.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { ProviderGoodsRow, ProviderRecord, PurchaseFigures } from '@client/contract/providers';
import { textOf } from '@/components/form-edit/cells/FormCellProps';
import { providerOptionalFields } from '../partner-form/optionalFields';

const { t } = i18n;

export const HIDDEN_AMOUNT = '***';

/** Returns an amount as the user may see it. */
export type MoneyMask = (value: string) => string;

export interface InfoRow {
  key: string;
  /** The row is shown only if the user's field view has this key. Empty for a row that is always shown. */
  propsShowKey: string;
  title: string;
  value: string;
}

export function infoRowsOf(provider: ProviderRecord): InfoRow[] {
  // The field read defaults to the key. The code row differs: its key is `code`, but its value
  // comes from `vipcode`.
  const row = (key: string, text: TextKey, field = key, propsShowKey = '') => ({
    key,
    propsShowKey,
    title: t(text),
    value: textOf(provider[field]),
  });
  return [
    row('phone', '_customer.phone'),
    row('code', '_customer.providerCode', 'vipcode'),
    row('addr', 'addr'),
    row('rem', 'remark'),
    ...providerOptionalFields.map(({ key, text, showKey }) => row(key, text, key, showKey)),
  ];
}

export interface PurchaseFigure {
  key: keyof PurchaseFigures;
  title: string;
  value: string;
  /** An amount of money. */
  showUnit: boolean;
}

/**
 * Holds text keys rather than texts, so titles are translated when `purchaseFiguresOf` runs, not
 * when the module loads. The order here is the order of the result.
 */
const FIGURES: [key: keyof PurchaseFigures, text: TextKey, isMoney: boolean][] = [
  ['purchaseNum', '_goods.purchaseNum', false],
  ['purchaseCount', 'purchaseCount', false],
  ['purchaseMoney', '_goods.purchaseSum', true],
  ['backNum', 'quantityReturnedToSupplier', false],
  ['backMoney', '_goods.backSum', true],
  ['avgPrice', 'averagePrice', true],
];

export const purchaseFiguresOf = (figures: PurchaseFigures | undefined, mask: MoneyMask): PurchaseFigure[] =>
  FIGURES.map(([key, text, showUnit]) => {
    // Without figures each entry still appears, as '0'. An amount of money is masked even then, so
    // the placeholder looks the same as a real hidden amount.
    const value = figures?.[key] ?? '0';
    return { key, title: t(text), value: showUnit ? mask(value) : value, showUnit };
  });

export function goodsItemOf(row: ProviderGoodsRow, mask: MoneyMask) {
  const { styleId, purchaseNum, purchaseMoney = '0', saleNum, actualNum, purchaseCount, backNum } = row;
  // The table shows returns as a positive count: a `backNum` of -3 becomes 3, and a missing one
  // becomes 0.
  const returned = Math.abs(Number(backNum ?? 0));
  return {
    key: styleId,
    originalData: row,
    tableData: {
      purchaseNum,
      purchaseMoney: mask(purchaseMoney),
      saleNum,
      actualNum,
      purchaseCount,
      backNum: returned,
    },
  };
}

export type GoodsItem = ReturnType<typeof goodsItemOf>;

/** The figure columns of the goods table. Hidden amounts cannot be sorted by. */
export const goodsColumns = (seesMoney: boolean) =>
  [
    { dataIndex: 'purchaseNum', title: t('_goods.purchaseNum') },
    { dataIndex: 'purchaseMoney', title: t('_goods.purchaseSum'), disableSort: !seesMoney },
    { dataIndex: 'saleNum', title: t('_list._inv.salesnum') },
    { dataIndex: 'backNum', title: t('quantityReturnedToSupplier') },
    { dataIndex: 'actualNum', title: t('_partner.netBought') },
    { dataIndex: 'purchaseCount', title: t('purchaseCount') },
  ].map((column) => ({ ...column, width: 96, isFigure: true }));
