import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import type { BillLineRecord } from '@client/contract/bills';
import type { ExpandLine } from '@/components/table-list-cell/TableListCellItem';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { term } from '@/core/params/term';

const { t } = i18n;

export interface LineColumn {
  title: string;
  render(line: BillLineRecord): string;
  badge?(line: BillLineRecord): { text: string } | undefined;
  hide?: boolean;
}

/** The fields of a list row that `ExpandTable` and `TableCellExpandSlide` show. */
export interface LineTable {
  expandHeaderItems: string[];
  expandContentItems: ExpandLine[];
}

/** 24 pieces in packs of 12 read "2*12". */
const quantityOf = ({ num, conversionNum }: BillLineRecord) =>
  Number(conversionNum) > 1 ? `${decimalMath.divide(num, conversionNum)}*${conversionNum}` : num;

const owedBadge = ({ restNum }: BillLineRecord) =>
  Number(restNum) ? { text: `${t('_list._tag.owe')}${restNum}` } : undefined;

/** The columns of an expanded sales bill, or of an order, which has no discounts and no badges. */
export function lineColumns(params: BizParamsStore, { isSale }: { isSale: boolean }): LineColumn[] {
  const hide = !params.isShowMoney();
  const money = (amount: string) => params.transformSensitiveFieldSalesShowMoney(amount);
  const columns: LineColumn[] = [
    { title: term.styleNumName, render: (line) => line.show_mat_propdres_styleid },
    { title: params.getColorName(), render: (line) => line.show_mat_propdres_colorid },
    {
      title: params.getSizeName(),
      render: (line) => line.show_mat_propdres_sizeid,
      badge: isSale ? owedBadge : undefined,
    },
    { title: t('price'), render: (line) => money(line.price), hide },
    { title: t('num'), render: quantityOf },
    { title: t('discount'), render: (line) => line.discount, hide: !isSale },
    { title: t('subtotal'), render: (line) => money(line.total), hide },
  ];
  return columns.filter((column) => !column.hide);
}

export const lineTable = (
  columns: readonly LineColumn[],
  lines: readonly BillLineRecord[] = [],
): LineTable => ({
  expandHeaderItems: columns.map(({ title }) => title),
  expandContentItems: lines.map((line) =>
    columns.map(({ title, render, badge }) => ({ key: title, value: render(line), badge: badge?.(line) })),
  ),
});
