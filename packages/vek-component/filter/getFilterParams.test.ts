/*
 * Checks in a table how a field's type and value become request parameters.
 */
import type { FilterConfig } from './filterConfig';
import { getFilterParams } from './getFilterParams';

const styles = [{ id: 5 }, { id: 7 }];

// Each row holds the type, `isMulti`, the value and the expected parameters. Null is sent for an
// input but dropped for entities and ranges.
test.each<[FilterConfig['type'], boolean, unknown, object]>([
  ['switch', false, 0, { f: 0 }],
  ['input', false, null, { f: null }],
  ['input', false, undefined, {}],
  ['range', false, { start: '10', end: '20' }, { f1: '10', f2: '20' }],
  ['range', false, { start: '10', end: '' }, { f1: '10' }],
  ['range', false, null, {}],
  ['shop', false, { id: 3, name: 'Depot' }, { f: 3 }],
  ['shop', false, null, {}],
  ['style', true, styles, { f: '5,7' }],
  ['style', true, [], {}],
  ['style', true, null, {}],
  ['custom', false, styles, { f: '5,7' }],
  ['custom', false, { type: 1, value: 'a' }, { f: { type: 1, value: 'a' } }],
])('a %s field (multi: %s) with %j gives %j', (type, isMulti, value, params) => {
  // `unknown` has no config, so each row also proves that such a value is left out.
  const values = { f: value, unknown: 'x' };
  expect(getFilterParams({ values, configs: [{ name: 'f', type, isMulti }] })).toStrictEqual(params);
});
