import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { withoutColon } from '@client/base/util/appUtils';
import type { FilterRules } from './FilterRules';
import { filterParamsOf } from './filterParams';
import { type FilterRow, SearchType } from './filterRow';

const chosenTitles = ({ data = [] }: FilterRow) =>
  data
    .filter(({ isSelected, isSelectedAll }) => isSelected && !isSelectedAll)
    .map(({ title }) => title)
    .join(punctuate`、`);

function shownValue(row: FilterRow, initial: FilterRow | undefined): string {
  const { type, start, end, value, paramValue } = row;
  if (type === SearchType.SearchTypeSingleSelect || type === SearchType.SearchTypeMutilSelect) {
    return initial && chosenTitles(initial) === chosenTitles(row) ? '' : chosenTitles(row);
  }
  if (start || end) return start === end ? String(start) : `${start ?? ''} – ${end ?? ''}`.trim();
  return value || String(paramValue ?? '');
}

/**
 * The filters that narrow a list, each as "title: value". Options that are chosen from the start, such as "enabled",
 * are the list's normal state and are left out; a default date range is not.
 */
export function describeFilters(
  rows: readonly FilterRow[],
  initialRows: ReadonlyMap<string, FilterRow> | undefined,
  rules: FilterRules,
): string[] {
  return rows.flatMap((row) => {
    const isSent = Object.keys(filterParamsOf([row], rules)).length > 0;
    const value = isSent && shownValue(row, initialRows?.get(row.key));
    return value ? [i18n.t('labelValue', { label: withoutColon(row.title), value })] : [];
  });
}
