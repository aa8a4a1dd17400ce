import { i18n } from '@client/base/i18n/i18n';
import type { Theme } from '@client/base/theme/theme';
import { type FilterOption, type FilterRow, SearchPushType } from '@/components/list-filter/filterRow';
import { choiceRow, option, pickerRow } from '@/components/list-filter/rowMakers';
import type { ReportEntry } from '@/components/report/ReportDefinition';

const { t } = i18n;

/** What the lists of bills to check have in common. */
export interface CheckListRow {
  id: string;
  billno: string;
  shop_name: string;
  optime: string;
  /** "1": checked. */
  invdisflag: string;
}

/** The orders of all lists. `num` is the field with the quantity, which the server sorts as "totalnum". */
export const checkListSort = <Row extends CheckListRow>(num: keyof Row & string): ReportEntry<Row>[] => [
  { field: 'billno', title: '_sort.bill' },
  { field: 'optime', title: '_sort.date' },
  { field: num, serverName: 'totalnum', title: '_sort.number' },
];

export const checkedTag = ({ invdisflag }: CheckListRow, colors: Theme['colors']) =>
  invdisflag === '1'
    ? { title: t('alreadyChecked'), style: { color: colors.greenColor } }
    : { title: t('notCheckedYet'), style: { color: colors.dangerColor } };

/** One or several staff members. */
export const staffRow = (key: string, title: string): FilterRow => ({
  ...pickerRow(key, SearchPushType.SearchPushTypeStaff, title),
  canMultiple: true,
});

export const checkStateRow = (...states: FilterOption[]): FilterRow =>
  choiceRow('invdisflag', t('checkStatus'), option(t('allFilter'), ''), ...states);
