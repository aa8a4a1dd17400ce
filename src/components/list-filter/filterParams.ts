/*
 * Turns filter rows into request parameters in one pass. A range yields up to two bounds, another
 * row at most one value, and a row with nothing to send leaves no key. The rules settle zeros,
 * multi-selects and plain dates.
 */
import { searchTermOf } from '@client/base/util/appUtils';
import type { FilterRules } from './FilterRules';
import { type FilterParams, type FilterRow, type FilterValue, SearchType } from './filterRow';

/**
 * Zero and `false` count as given, which a plain truth test would reject.
 */
const isGiven = (value: FilterValue | undefined): value is FilterValue =>
  value !== undefined && value !== null && value !== '';

function bounds({ key, start, end }: FilterRow): FilterParams {
  // Spreading an empty string or undefined adds nothing, so key `k` with only a start gives just
  // `k1`.
  return { ...(start && { [`${key}1`]: start }), ...(end && { [`${key}2`]: end }) };
}

function chosenValue(
  { type, data = [], paramValue }: FilterRow,
  rules: FilterRules,
): FilterValue | undefined {
  const chosen = data.filter(({ isSelected }) => isSelected);
  switch (type) {
    case SearchType.SearchTypeSearch:
    case SearchType.SearchTypeDropDown:
      // Zero passes `isGiven` but is sent only with `sendsZero`.
      return isGiven(paramValue) && (paramValue || rules.sendsZero) ? paramValue : undefined;
    case SearchType.SearchTypeInput:
    case SearchType.SearchTypeSearchDropDown:
      return (typeof paramValue === 'string' ? searchTermOf(paramValue) : paramValue) || undefined;
    case SearchType.SearchTypeSingleSelect:
      // An "all" option has no `paramValue`, so choosing it sends nothing.
      return isGiven(chosen[0]?.paramValue) ? chosen[0].paramValue : undefined;
    case SearchType.SearchTypeMutilSelect:
      // "All" has no value of its own, so on its own it sends an empty string.
      return rules.sendsMultiSelect && chosen.length
        ? chosen.map((option) => option.paramValue).join(',')
        : undefined;
    default:
      return undefined;
  }
}

/** The request parameters for the rows. */
export function filterParamsOf(rows: readonly FilterRow[], rules: FilterRules): FilterParams {
  const params: FilterParams = {};
  for (const row of rows) {
    const isRange =
      row.type === SearchType.SearchTypeDate ||
      row.type === SearchType.SearchTypeRange ||
      (row.type === SearchType.SearchTypeDateNoQuickly && rules.sendsPlainDates);
    // A plain date row that the rules exclude gets undefined here and is left out.
    const value = chosenValue(row, rules);
    if (isRange) Object.assign(params, bounds(row));
    else if (value !== undefined) params[row.key] = value;
  }
  return params;
}
