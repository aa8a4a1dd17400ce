/*
 * Saves filters, loads them again and compares the result. Dates come back under the single key
 * `prodate`, while a shop comes back with a text and its id.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { loadSavedFilters, type SavedFilterKeys, saveFilters } from './savedFilters';

const { transferDaySinceToday: daysAgo } = dateUtil;
const today = { prodate1: daysAgo(0), prodate2: daysAgo(0) };

// Each case gives the dates of the second save and the range expected afterwards. `toEqual` treats
// an undefined `prodate` like a missing one.
test.each([
  ['today', today, { start: daysAgo(0), end: daysAgo(0) }],
  ['the last 7 days', { prodate1: daysAgo(6), prodate2: daysAgo(0) }, { start: daysAgo(6), end: daysAgo(0) }],
  ['yesterday, which is not kept', { prodate1: daysAgo(1), prodate2: daysAgo(1) }, undefined],
  ['days of the user’s own', { prodate1: '2020-01-01', prodate2: '2020-02-02' }, undefined],
  ['all days', {}, undefined],
  ['one end, which leaves what was kept', { prodate1: daysAgo(3) }, { start: daysAgo(0), end: daysAgo(0) }],
])('after a visit with %s', async (name, chosen, prodate) => {
  // Both dates share one storage key, as the range is stored as one value. The case name keeps the
  // cases apart.
  const keys: SavedFilterKeys = [
    ['prodate1', `${name}:days`],
    ['shopid', `${name}:shop`],
    ['prodate2', `${name}:days`],
  ];
  // Today is stored first, so a case shows whether the second save replaces, removes or leaves it.
  saveFilters(keys, { ...today, shopid: 7 });
  saveFilters(keys, { ...chosen, shopid: 8 });
  expect(await loadSavedFilters(keys)).toEqual({ prodate, shopid: { value: '8', paramValue: 8 } });
});

test('a chosen shop is restored with its name', async () => {
  const keys: SavedFilterKeys = [['shopid', 'named']];
  saveFilters(keys, { shopid: 7 }, () => 'West Street');
  expect(await loadSavedFilters(keys)).toEqual({ shopid: { value: 'West Street', paramValue: 7 } });
});

test('a cleared filter is not restored', async () => {
  const keys: SavedFilterKeys = [['shopid', 'forgotten']];
  saveFilters(keys, { shopid: 7 });
  // Saving without the shop removes both its id and its name from storage.
  saveFilters(keys, {});
  expect(await loadSavedFilters(keys)).toEqual({});
});
