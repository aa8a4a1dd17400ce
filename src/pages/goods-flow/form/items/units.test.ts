/*
 * Checks that a style's base unit leads its packs, both in the list and in the displayed text.
 */
import { unitsOfRecord, unitsText } from './units';

const packs = JSON.stringify([{ unitId: '5', unitName: 'box', num: '12' }]);

test.each([
  [{ unit: '2', show_unit: 'pair', multiUnit: packs }, 'pair(1box=12pair)'],
  [{ unit: '0', show_unit: 'piece', multiUnit: packs }, 'piece(1box=12piece)'],
  [{ unit: '0', show_unit: '', multiUnit: '' }, ''],
])('the base unit of %j comes before its packs', (record, text) => {
  const units = unitsOfRecord(record);
  expect(unitsText(units)).toBe(text);
  // The base unit counts as "1", even with the id "0", provided that packs exist.
  expect(units.map(({ num }) => num)).toEqual(record.multiUnit ? ['1', '12'] : []);
});
