import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import { getTimeRangeItem } from '@client/vek-component/date-range-picker/timeRange';
import type { FilterDefaults, FilterParams, FilterValue } from '@/components/list-filter/filterRow';
import { loadOwn, saveOwn } from '@/core/session/ownStored';

/** Request parameters to save, each with its storage key. */
export type SavedFilterKeys = readonly (readonly [param: string, storageKey: string])[];

const START = 'prodate1';
const END = 'prodate2';
const isDate = (param: string) => param === START || param === END;

/**
 * These ranges are not restored, because they would mean something else tomorrow, or nothing. The page's
 * default applies.
 */
const NOT_KEPT = [TimeRangeValue.ALL, TimeRangeValue.CUSTOM, TimeRangeValue.YESTERDAY];

function saveRange(key: string, start: string, end: string) {
  const { value } = getTimeRangeItem(start, end);
  if (NOT_KEPT.includes(value)) localStorage.remove({ key });
  else saveOwn(key, value);
}

/** The name of a chosen shop or customer is stored beside its id. */
const textKeyOf = (key: string) => `${key}_text`;

function keep(key: string, data: FilterValue | undefined) {
  if (data === undefined) localStorage.remove({ key });
  else saveOwn(key, data);
}

/** `textOf` returns a parameter's label, if that differs from its value. */
export function saveFilters(
  keys: SavedFilterKeys,
  params: FilterParams,
  textOf: (param: string) => string | undefined = () => undefined,
): void {
  for (const [param, key] of keys) {
    if (isDate(param)) continue;
    const value = params[param];
    keep(key, value);
    keep(textKeyOf(key), value === undefined ? undefined : textOf(param));
  }
  const dates = keys.find(([param]) => isDate(param));
  const { [START]: start, [END]: end } = params;
  if (!dates) return;
  if (start && end) saveRange(dates[1], String(start), String(end));
  else if (!start && !end) localStorage.remove({ key: dates[1] });
}

const isFilterValue = (value: unknown): value is FilterValue => value !== null && value !== undefined;

/** The saved values by row key, with date ranges recomputed from today. Unreadable values are omitted. */
export async function loadSavedFilters(keys: SavedFilterKeys): Promise<FilterDefaults> {
  const values: FilterDefaults = {};
  let hasDates = false;
  for (const [param, key] of keys) {
    if (isDate(param) && hasDates) continue;
    const stored = await loadOwn(key, isFilterValue);
    if (stored === undefined) continue;
    hasDates ||= isDate(param);
    if (!isDate(param)) {
      const text = await loadOwn(textKeyOf(key), isText);
      values[param] = { value: text ?? String(stored), paramValue: stored };
    } else if (stored) {
      const { start, end } = convertRangeToDate(stored as TimeRangeValue);
      values['prodate'] = { start: dateUtil.stringFromDate(start), end: dateUtil.stringFromDate(end) };
    }
  }
  return values;
}
