/*
 * Turns the saved lines of a bill into the header and cells of an expandable list row.
 * `lineColumns` decides which columns a user gets and how each one reads a line; `lineTable` then
 * applies those columns to the lines, so that header and cells keep the same order.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type DecimalValue, decimalMath } from '@client/base/math/decimalMath';
import { discountText } from '@/billing/money/discountText';
import { restOf, type SavedLine } from '@/billing/SavedBill';
import type { ExpandLine } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

const { t } = i18n;

export interface LineColumn {
  title: string;
  render(line: SavedLine): string | number | undefined;
  badge?(line: SavedLine): { text: string } | undefined;
  /**
   * Dealt with in `lineColumns`, which drops such columns; `lineTable` does not look at it.
   */
  hide?: boolean;
}

/** The fields of a list row that `ExpandTable` and `TableCellExpandSlide` show. */
export interface LineTable {
  expandHeaderItems: string[];
  expandContentItems: ExpandLine[];
}

/** 24 pieces in packs of 12 read "2*12", and 7 pieces "7". */
function quantityOf({ num, conversionNum }: SavedLine) {
  // Without a pack size above 1 there is no division, and the plain number is shown. 30 pieces in
  // packs of 12 make 2.5 packs, so they read "30".
  const packs = Number(conversionNum) > 1 ? decimalMath.divide(num, conversionNum) : undefined;
  return Number.isInteger(packs) ? `${packs}*${conversionNum}` : num;
}

function owedBadge(line: SavedLine) {
  const owed = restOf(line);
  // Nothing owed gives no badge at all, rather than one with a zero.
  return owed ? { text: `${t('owedPrefix')}${owed}` } : undefined;
}

/** The columns of an expanded bill. `isBrief` leaves out the discounts and what is owed. */
export function lineColumns(
  params: BizParamsStore,
  { isBrief = false, moneyRight = 'salesshowmoney' } = {},
): LineColumn[] {
  // Two checks apply to money: this one removes the price and subtotal columns altogether, while
  // `money` below formats each amount under the right named by `moneyRight`.
  const hide = !params.isShowMoney();
  const money = (amount: DecimalValue) => params.transformFieldToSymbol(moneyRight, amount);
  const columns: LineColumn[] = [
    { title: term.styleNumName, render: (line) => line.show_mat_propdres_styleid },
    { title: params.getColorName(), render: (line) => line.show_mat_propdres_colorid },
    {
      title: params.getSizeName(),
      render: (line) => line.show_mat_propdres_sizeid,
      badge: isBrief ? undefined : owedBadge,
    },
    { title: t('price'), render: (line) => money(line.price), hide },
    { title: t('num'), render: quantityOf },
    { title: t('discount'), render: (line) => discountText(line.discount), hide: isBrief },
    { title: t('subtotal'), render: (line) => money(line.total), hide },
  ];
  return columns.filter((column) => !column.hide);
}

/**
 * A title also serves as the key of its cell, so titles should differ within a table. Missing
 * lines give a header without rows.
 */
export const lineTable = (columns: readonly LineColumn[], lines: readonly SavedLine[] = []): LineTable => ({
  expandHeaderItems: columns.map(({ title }) => title),
  expandContentItems: lines.map((line) =>
    columns.map(({ title, render, badge }) => ({ key: title, value: render(line), badge: badge?.(line) })),
  ),
});
