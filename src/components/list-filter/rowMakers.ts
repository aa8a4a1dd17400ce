import { container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import { term } from '@/core/params/term';
import { UserStore } from '@/core/session/UserStore';
import { optionId } from '../form-edit/formItem';
import { type FilterOption, type FilterRow, SearchPushType, SearchType } from './filterRow';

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

/** The range of business dates. Without bounds it selects all dates. */
export const dateRow = ({ start = '', end = '' }: { start?: string; end?: string } = {}): FilterRow => ({
  key: 'prodate',
  type: SearchType.SearchTypeDate,
  title: i18n.t('date'),
  start,
  end,
});

export const todayRow = (): FilterRow =>
  dateRow({ start: dateUtil.currentDate(), end: dateUtil.currentDate() });

export function last30DaysRow(): FilterRow {
  const { start, end } = convertRangeToDate(TimeRangeValue.LAST_30_DAYS);
  return dateRow({ start: dateUtil.stringFromDate(start), end: dateUtil.stringFromDate(end) });
}

export const inputRow = (key: string, title: string): FilterRow => ({
  ...EMPTY,
  key,
  type: SearchType.SearchTypeInput,
  title,
  placeholder: i18n.t('inputOne', { name: title }),
});

/** Two bounds, of a number or a bill number. */
export const rangeRow = (key: string, title: string): FilterRow => ({
  key,
  type: SearchType.SearchTypeRange,
  title,
  start: '',
  end: '',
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

/** Valid or disabled bills, or all of them. */
export const billStateRow = (): FilterRow =>
  choiceRow(
    'invalidflag',
    i18n.t('voided'),
    option(i18n.t('all'), '', true),
    option(i18n.t('normal'), '0'),
    option(i18n.t('voided'), '1'),
  );

/** Valid or disabled bills, at first the valid ones. */
export const validBillsRow = (): FilterRow =>
  choiceRow(
    'invalidflag',
    i18n.t('voided'),
    option(i18n.t('normal'), '0', true),
    option(i18n.t('voided'), '1'),
  );

/** Lines of returned goods, of sold or bought ones, or all. */
export const returnedGoodsRow = (): FilterRow =>
  choiceRow(
    'returnFlag',
    i18n.t('returnedGoodsFilter'),
    option(i18n.t('all'), '', true),
    option(i18n.t('Yes'), '1'),
    option(i18n.t('No'), '0'),
  );

/** One of a dictionary's entries, or "all". */
export const dictionaryRow = (
  key: string,
  title: string,
  entries: readonly { name: string; sid?: string | number; id?: string | number }[] = [],
): FilterRow =>
  choiceRow(
    key,
    title,
    option(i18n.t('all'), '', true),
    ...entries.map((entry) => option(entry.name, optionId(entry))),
  );

/** One value from a longer list. */
export const dropDownRow = (
  key: string,
  title: string,
  entries: readonly { name: string; id?: string | number; sid?: string | number }[] = [],
): FilterRow => ({
  ...EMPTY,
  key,
  type: SearchType.SearchTypeDropDown,
  title,
  placeholder: i18n.t('selectOne', { name: title }),
  dropDownDatas: entries.map(({ name, id, sid = '' }) => ({ name, paramValue: id ?? sid })),
});

export const shopRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeShop, i18n.t('shop'));
/** A shop that need not be one of the user's, e.g. the other one of a transfer. */
export const otherShopRow = (key: string, title: string): FilterRow => ({
  ...pickerRow(key, SearchPushType.SearchPushTypeShop, title),
  extInfo: { isShowAllInv: true },
});
/** The shop of listed bills, which are those of the whole company unless the user's data rights limit them. */
export const billShopRow = (key: string): FilterRow => otherShopRow(key, i18n.t('shop'));
export const customerRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeCustomer, i18n.t('customer'));
export const providerRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeProvider, i18n.t('provider'));
export const clerkRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeStaff, i18n.t('clerk'));
export const styleRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeMats, term.byGoodsName);
/** A style that is found by typing its number or name. */
export const styleSearchRow = (key: string): FilterRow => ({
  ...styleRow(key),
  type: SearchType.SearchTypeSearchDropDown,
  placeholder: i18n.t('styleOrName', { code: term.styleNumName }),
});
export const classRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeCategory, i18n.t('class'));
export const brandRow = (key: string): FilterRow =>
  pickerRow(key, SearchPushType.SearchPushTypeBrand, i18n.t('brand'));

export const seasonRow = (key: string): FilterRow =>
  dropDownRow(key, i18n.t('season'), container.resolve(UserStore).basicDictModel.sql_matseason);

export const yearRow = (key: string): FilterRow => ({
  ...dropDownRow(key, i18n.t('particularYear'), container.resolve(UserStore).basicDictModel.sql_year),
  placeholder: i18n.t('selectYear'),
});

export const marketDateRow = (): FilterRow => ({
  key: 'marketdate',
  type: SearchType.SearchTypeDate,
  title: i18n.t('_filter.marketDate'),
});
