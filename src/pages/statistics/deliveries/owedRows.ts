/*
 * Holds the columns, the head and the unfolded cells that the lists of owed goods share. An owed
 * quantity is highlighted by the same test, `isMarked`, in rows and in lines, so both agree on
 * what counts as owed.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import type { OwedRecord } from '@client/contract/deliveryAnalysis';
import type { ReportView } from '@/components/report/ReportDefinition';
import {
  balance,
  type FieldValue,
  onlyIfSent,
  quantity,
  type ReportField,
  text,
} from '@/components/report/reportFields';
import { goods } from '@/components/report/reportHeads';
import type { ExpandLine } from '@/components/table-list-cell/TableListCellItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';

const { t } = i18n;
/**
 * Resolved at each use and not on import, so the names and rights are the current ones.
 */
const params = () => container.resolve(BizParamsStore);
export const colorName = () => params().getColorName();
export const sizeName = () => params().getSizeName();

/** Intended: less than one piece is not marked. */
const isMarked = (restNum: FieldValue) => Number.parseInt(String(restNum ?? 0), 10) > 0;

const owedQuantity = (): ReportField => ({
  ...quantity('oweNum'),
  // Only whole pieces count: "1.5" is read as 1 and marked, while "0.5" is read as 0 and, like a
  // negative or missing number, gets the normal colour.
  colorOf: (restNum, colors) => (isMarked(restNum) ? colors.dangerColor : colors.primaryInfoColor),
});

/**
 * The fields treat 0 differently: `puredNum` and `dwBalance` show a 0 that was sent and are left
 * out only when missing, but `owingDays` is left out for 0 as well.
 */
export const owedFields: ReportView<OwedRecord>['fields'] = {
  color: text(colorName),
  size: text(sizeName),
  invNum: quantity(() => t('someOneNumber', { name: t('stock') })),
  totalNum: quantity('saleNum'),
  deliverNum: quantity('hasDeliverNum'),
  puredNum: onlyIfSent(quantity('toReceive')),
  restNum: owedQuantity(),
  dwBalance: { ...onlyIfSent(balance('balance')), isOffered: () => params().hasCustomerBalance() },
  owingDays: { ...text('_deliver.daysOwed'), isLeftOut: (days) => !Number(days) },
};

const head = goods<OwedRecord>('styleCode', 'styleName', 'styleFileId');
/**
 * Adds the row's `styleThumbUrl` to the common head of goods.
 */
export const styleHead = (row: OwedRecord) => ({ ...head(row), docUrls: row.styleThumbUrl });

/** The cells of unfolded lines, in the order of `fields`. */
export const linesOf = (
  rows: readonly OwedRecord[] = [],
  ...fields: readonly (keyof OwedRecord)[]
): ExpandLine[] =>
  rows.map((row) =>
    fields.map((key) => ({
      key,
      value: row[key],
      ...(key === 'restNum' && isMarked(row.restNum) && { color: 'red' }),
    })),
  );
