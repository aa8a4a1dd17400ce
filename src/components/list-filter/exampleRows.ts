/*
 * Supplies ready-made filter rows for lists and filter stores that define none. They are built by
 * functions rather than kept as constants, so the titles set here are looked up with `i18n.t` on
 * each call. The date and `billno` ranges start from the caller's defaults, found by row key
 * through `rangeIn`.
 */
import { i18n } from '@client/base/i18n/i18n';
import { type FilterRow, SearchPushType, SearchType } from './filterRow';
import { dateRow } from './rowMakers';

/**
 * The defaults arrive untyped, and the cast to this shape is not checked at run time.
 */
type Ranges = Record<string, { start?: string; end?: string } | undefined>;

const rangeIn = (defaults: Record<string, unknown>, key: string) => {
  // A missing key or bound becomes an empty string, so `{ billno: { start: '5' } }` gives start
  // '5' and end ''. A null bound stays null, because destructuring defaults replace only
  // undefined.
  const { start = '', end = '' } = (defaults as Ranges)[key] ?? {};
  return { start, end };
};

const periodRow = (defaults: Record<string, unknown>) => dateRow(rangeIn(defaults, 'prodate'));

/**
 * The empty `paramValue` keeps the row out of the request until a customer is picked.
 */
const customerRow = (): FilterRow => ({
  key: 'custname',
  type: SearchType.SearchTypeSearch,
  searchPushType: SearchPushType.SearchPushTypeCustomer,
  title: i18n.t('customerFilter'),
  value: '',
  paramValue: '',
  placeholder: i18n.t('customerFilterHint'),
  screen: 'HomeScreen',
});

/** The rows of a list that defines none. */
export const defaultListRows = (defaults: Record<string, unknown>): FilterRow[] => [
  periodRow(defaults),
  customerRow(),
];

/** Example rows of most types, for a filter store that defines none. */
export const exampleRows = (defaults: Record<string, unknown>): FilterRow[] => [
  periodRow(defaults),
  { key: 'price', type: SearchType.SearchTypeRange, title: i18n.t('priceFilter'), start: '', end: '' },
  {
    key: 'season',
    type: SearchType.SearchTypeMutilSelect,
    title: i18n.t('season'),
    data: [
      { title: i18n.t('all'), isSelected: true, isSelectedAll: true },
      ...[1, 2, 3].map((paramValue) => ({ title: i18n.t('spring'), paramValue, isSelected: false })),
    ],
  },
  {
    key: 'storenum',
    type: SearchType.SearchTypeSingleSelect,
    title: i18n.t('stock'),
    data: [
      { title: `${i18n.t('greaterThan')}0`, paramValue: '0', isSelected: true },
      { title: '0-50', paramValue: '0-50', isSelected: false },
      { title: `${i18n.t('greaterThan')}50`, paramValue: '50', isSelected: false },
    ],
  },
  customerRow(),
  {
    key: 'billno',
    type: SearchType.SearchTypeRange,
    title: i18n.t('billNo'),
    ...rangeIn(defaults, 'billno'),
  },
];
