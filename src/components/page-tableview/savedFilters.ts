import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { localStorage } from '@client/base/storage/localStorage';
import { getTimeRangeItem } from '@/components/date-range-picker/timeRange';
import type { FilterDefaults, FilterParams, FilterValue } from '@/components/list-filter/filterRow';

/** Request parameters that are kept, each with its storage key. */
export type SavedFilterKeys = readonly (readonly [param: string, storageKey: string])[];

const START = 'prodate1';
const END = 'prodate2';
const isDate = (param: string) => param === START || param === END;

/** Ranges that mean something else tomorrow, or nothing: the next visit begins with the page's own. */
const NOT_KEPT = [TimeRangeValue.ALL, TimeRangeValue.CUSTOM, TimeRangeValue.YESTERDAY];

function saveRange(key: string, start: string, end: string) {
  const { value } = getTimeRangeItem(start, end);
  if (NOT_KEPT.includes(value)) localStorage.remove({ key });
  else localStorage.save({ key, data: value });
}

/** The name of a chosen shop or customer stands beside its id. */
const textKeyOf = (key: string) => `${key}_text`;

function keep(key: string, data: FilterValue | undefined) {
  if (data === undefined) localStorage.remove({ key });
  else localStorage.save({ key, data });
}

/** `textOf` tells how a parameter's value is shown, where that is something else. */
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

const load = <Value>(key: string) => localStorage.load<Value>({ key }).catch(() => undefined);

/** The kept values by row key, a range of days counted from today on. What can't be read is left out. */
export async function loadSavedFilters(keys: SavedFilterKeys): Promise<FilterDefaults> {
  const values: FilterDefaults = {};
  let hasDates = false;
  for (const [param, key] of keys) {
    if (isDate(param) && hasDates) continue;
    const stored = await load<FilterValue>(key);
    if (stored === undefined) continue;
    hasDates ||= isDate(param);
    if (!isDate(param)) {
      const text = await load<string>(textKeyOf(key));
      values[param] = { value: text ?? String(stored), paramValue: stored };
    } else if (stored) {
      const { start, end } = convertRangeToDate(stored as TimeRangeValue);
      values['prodate'] = { start: dateUtil.stringFromDate(start), end: dateUtil.stringFromDate(end) };
    }
  }
  return values;
}
