import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { type FilterOption, type FilterRow, type SearchPushType, SearchType } from './filterRow';

const EMPTY = { value: '', paramValue: '' };

/** A row whose value is chosen on a picker page, e.g. for shops or customers. */
export const pickerRow = (key: string, searchPushType: SearchPushType, title: string): FilterRow => ({
  ...EMPTY,
  key,
  type: SearchType.SearchTypeSearch,
  searchPushType,
  title,
  placeholder: i18n.t('selectOne', { name: title }),
});

/** The range of business dates, starting with today. */
export const todayRow = (): FilterRow => ({
  key: 'prodate',
  type: SearchType.SearchTypeDate,
  title: i18n.t('date'),
  start: dateUtil.currentDate(),
  end: dateUtil.currentDate(),
});

export const inputRow = (key: string, title: string): FilterRow => ({
  ...EMPTY,
  key,
  type: SearchType.SearchTypeInput,
  title,
  placeholder: i18n.t('inputOne', { name: title }),
});

export const option = (title: string, paramValue: string, isSelected = false): FilterOption => ({
  title,
  paramValue,
  isSelected,
});

/** One of a few options. */
export const choiceRow = (key: string, title: string, ...data: FilterOption[]): FilterRow => ({
  key,
  type: SearchType.SearchTypeSingleSelect,
  title,
  data,
});

/** One of a dictionary's entries, or "all". */
export const dictionaryRow = (
  key: string,
  title: string,
  entries: readonly { name: string; sid?: string | number }[] = [],
): FilterRow =>
  choiceRow(
    key,
    title,
    option(i18n.t('all'), '', true),
    ...entries.map(({ name, sid }) => option(name, String(sid))),
  );
