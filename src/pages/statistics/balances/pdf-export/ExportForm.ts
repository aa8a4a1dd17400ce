import { i18n } from '@client/base/i18n/i18n';
import { StatementOrder, StatementTarget } from '@client/contract/statements';
import { term } from '@/core/params/term';

export interface ExportOption {
  title: string;
  /** The value that is sent. */
  key: string;
  checked: boolean;
}

export interface ExportRow {
  /** The request parameter. */
  key: string;
  title: string;
  type: 'date' | 'dropdown' | 'checked' | 'push';
  /** The shown value. */
  value: string;
  /** What a date or a picked value sends. */
  paramValue: string;
  isRequired: boolean;
  /** At most one option is checked. */
  dataSource: readonly ExportOption[];
}

/** What `PDFExportView` shows and changes. */
export interface ExportForm {
  readonly rows: readonly ExportRow[];
  readonly canExport: boolean;
  setDate(key: string, date: string): void;
  choose(key: string, option: string): void;
}

export const getItem = (
  fields: Pick<ExportRow, 'key' | 'title' | 'type'> & Partial<ExportRow>,
): ExportRow => ({
  value: '',
  paramValue: '',
  isRequired: false,
  dataSource: [],
  ...fields,
});

const unchecked = (key: string | number, title: string): ExportOption => ({
  key: String(key),
  title,
  checked: false,
});

export const orderOptions = (): ExportOption[] => [
  unchecked(StatementOrder.date, i18n.t('dateFirst')),
  unchecked(StatementOrder.shop, i18n.t('shopFirst')),
  unchecked(StatementOrder.style, term.styleNumName + i18n.t('sortedFirstSuffix')),
];

export const targetOptions = (): ExportOption[] => [
  unchecked(StatementTarget.byBill, i18n.t('_list._filter.byBill')),
  unchecked(StatementTarget.byDetail, i18n.t('_list._filter.byDetail')),
];

export const checkedOption = (options: readonly ExportOption[] = []): ExportOption | undefined =>
  options.find(({ checked }) => checked);

/** A copy in which only the option with this key is checked. */
export const withChecked = (options: readonly ExportOption[], key: string): ExportOption[] =>
  options.map((option) => ({ ...option, checked: option.key === key }));
