/*
 * Checks three-way merges of comma-joined ids in which both sides differ from the loaded list.
 */
import { mergeIdTexts } from './ownChanges';

// In the last row `mine` keeps 1 before 2, so the stored order 2,1 leads and 5 goes in front.
test.each([
  ['both add one', '1,2,5', '1,2', '1,2,6', '1,2,5,6'],
  ['one is removed on each side', '1,2', '1,2,3', '2,3', '2'],
  ['mine moves one, stored has another', '3,1,2', '1,2,3', '1,4,2,3', '3,1,4,2'],
  ['stored moves one, mine has another in front', '5,1,2', '1,2', '2,1', '5,2,1'],
])('merges ids in the order of the side that has moved them: %s', (_, mine, loaded, stored, merged) => {
  expect(mergeIdTexts(mine, loaded, stored)).toBe(merged);
});
