/*
 * Each case passes one row to `filterParamsOf` twice, once with the filter store's rules and once
 * with the list's, and compares the resulting parameters.
 */
import { PAGE_TABLE_RULES, SLIDE_FILTER_RULES } from './FilterRules';
import { filterParamsOf } from './filterParams';
import { type FilterOption, type FilterParams, type FilterRow, SearchType } from './filterRow';

const { SearchTypeSearch, SearchTypeMutilSelect, SearchTypeSingleSelect, SearchTypeDate } = SearchType;

/** The options "all", "1" and "2"; those given are selected. */
const options = (...selected: string[]): FilterOption[] => [
  { title: 'all', isSelectedAll: true, isSelected: selected.includes('all') },
  ...['1', '2'].map((paramValue) => ({
    title: paramValue,
    paramValue,
    isSelected: selected.includes(paramValue),
  })),
];

// The first expected result belongs to `SLIDE_FILTER_RULES`, the optional second to
// `PAGE_TABLE_RULES`. Where the second is absent, both must give the same result. For example, "0
// chosen" expects `{ k: 0 }` from the first and `{}` from the second, while "nothing chosen"
// expects `{}` from both.
test.each<[string, Partial<FilterRow>, FilterParams, FilterParams?]>([
  [
    'each end of a range for itself',
    { type: SearchTypeDate, start: '2024-03-01', end: '' },
    { k1: '2024-03-01' },
  ],
  ['no range', { type: SearchType.SearchTypeRange, start: '', end: '' }, {}],
  ['days without quick choices', { type: SearchType.SearchTypeDateNoQuickly, start: '2024-03-01' }, {}],
  ['a list of ids', { type: SearchTypeSearch, paramValue: [3, 4] }, { k: [3, 4] }],
  ['nothing chosen', { type: SearchTypeSearch, paramValue: '' }, {}],
  ['0 chosen', { type: SearchTypeSearch, paramValue: 0 }, { k: 0 }, {}],
  ['a typed text', { type: SearchType.SearchTypeInput, paramValue: 'coat' }, { k: 'coat' }],
  ['one option', { type: SearchTypeSingleSelect, data: options('2') }, { k: '2' }],
  ['the option "all"', { type: SearchTypeSingleSelect, data: options('all') }, {}],
  ['several options', { type: SearchTypeMutilSelect, data: options('1', '2') }, { k: '1,2' }, {}],
  ['"all" of several', { type: SearchTypeMutilSelect, data: options('all') }, { k: '' }, {}],
  ['none of several', { type: SearchTypeMutilSelect, data: options() }, {}],
])('builds the parameters for %s', (_, row, ofFilterStore, ofList = ofFilterStore) => {
  // The shared key `k` makes the bounds of a range appear as `k1` and `k2`. The cast is needed
  // because a case is a partial row, in which even `type` is optional to the type checker.
  const rows = [{ key: 'k', title: '', ...row } as FilterRow];
  expect(filterParamsOf(rows, SLIDE_FILTER_RULES)).toEqual(ofFilterStore);
  expect(filterParamsOf(rows, PAGE_TABLE_RULES)).toEqual(ofList);
});
