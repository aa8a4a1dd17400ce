/*
 * Tests the rules for counting goods against a bill: which line a scanned piece goes to, which
 * counts may be typed, how an RFID read is shared out, and how unique codes are prepared for
 * sending. Bill lines are written as short texts that `lines` parses, and `shown` turns the shared
 * counts back into such a text. A table row thus holds a whole case, and its order of lines
 * matters, since the results are positions.
 */
import { countLimits, countOnto, shareOutTags } from './countOnto';
import {
  buildLocatOffDetails,
  dedupeUniCodes,
  joinUniCodes,
  shouldSubmitCheckItem,
  truncateUniCodes,
} from './uniCodeUtil';

/** Lines from "SKU counted/planned". */
const lines = (text: string) =>
  text.split(', ').map((line) => {
    const [key = '', quantities = ''] = line.split(' ');
    // "A 1/2" becomes counted 1 and planned 2. A key without quantities gives 0 for both.
    const [counted = 0, planned = 0] = quantities.split('/').map(Number);
    return { key, counted, planned };
  });

test.each([
  ['the first line is filled first', 'A 0/1, A 0/2', 'A', { index: 0, step: 1 }],
  ['then the next one', 'A 1/1, B 0/1, A 0/2', 'A', { index: 2, step: 1 }],
  ['all are counted', 'A 1/1, A 2/2', 'A', { outcome: 'full' }],
  ['the goods are not on the bill', 'A 0/1', 'B', { outcome: 'absent' }],
  ['a return counts below 0', 'A -1/-2', 'A', { index: 0, step: -1 }],
  ['a return is counted', 'A -2/-2', 'A', { outcome: 'full' }],
  ['an RFID surplus leaves no room', 'A 5/3', 'A', { outcome: 'full' }],
])('a scanned piece: %s', (_, text, key, expected) => {
  // Matches just the fields that a row names, so a row with an index may leave out the outcome.
  expect(countOnto(lines(text), key)).toMatchObject(expected);
});

test('with excess allowed, a piece counts on the first line', () => {
  // Index 1 is full at 3/3 and index 2 has room, but with excess allowed the first line of the SKU
  // wins.
  expect(countOnto(lines('B 1/1, A 3/3, A 0/1'), 'A', true)).toMatchObject({ index: 1 });
});

test.each([
  [0, 3, [0, 3]],
  [5, 3, [0, 5]],
  [0, -2, [-2, 0]],
  [-4, -2, [-4, 0]],
])('a count of %d against %d may be typed within %j', (counted, planned, [min, max]) => {
  // Zero is within the limits, and so is a count that already exceeds the plan: -4 against -2
  // gives a minimum of -4.
  expect(countLimits({ counted, planned })).toEqual({ min, max });
});

/** Counts with their codes: "2:ab"; "=" for a line that the read leaves alone, and no ":" if it keeps its codes. */
const shown = (counts: ReturnType<typeof shareOutTags>['counts']) =>
  counts
    .map((count) =>
      count ? [count.counted, count.codes?.join('')].filter((part) => part !== undefined).join(':') : '=',
    )
    .join(' ');

// The columns are the bill, the codes read for A, whether the read covers the whole bill, the
// counts and the number of misfits. With "abcde" on two lines of 2, the first takes a and b. The
// last takes the other 3, but without codes, and is reported as one misfit.
test.each([
  ['a read is shared out in the order of the lines', 'A 0/2, A 0/3', 'abcd', false, '2:ab 2:cd', 0],
  ['a read that fits the first line', 'A 0/2, A 0/3', 'ab', false, '2:ab 0:', 0],
  ['a second read with fewer pieces', 'A 2/2, A 3/3, B 1/1', 'a', false, '1:a 0: =', 0],
  ['the last line takes the surplus without codes', 'A 0/2, A 0/2', 'abcde', false, '2:ab 3', 1],
  ['returns count below 0, others keep their sign', 'A 0/-2, B -1/-1', 'ab', false, '-2:ab =', 0],
  ['goods that the bill lacks', 'B 1/1', 'a', false, '=', 1],
  ['a read of the whole bill', 'A 0/2, B 1/1', 'abc', true, '3:abc 0:', 1],
])('%s', (_, text, codes, isWholeBill, expected, misfits) => {
  // One letter is one piece, so the number read equals the number of codes.
  const reads = [{ key: 'A', num: codes.length, codes: [...codes] }];
  const shared = shareOutTags(lines(text), reads, isWholeBill);
  expect(shown(shared.counts)).toBe(expected);
  expect(shared.misfits).toHaveLength(misfits);
});

test('unique codes are sent once each, and no more of them than pieces', () => {
  expect(dedupeUniCodes(['A', '', 'B', 'A', undefined])).toEqual(['A', 'B']);
  expect([joinUniCodes(['A', 'B', 'A']), joinUniCodes(['']), joinUniCodes(undefined)]).toEqual([
    'A,B',
    undefined,
    undefined,
  ]);
  // The sign of the count is ignored, so a return of 2 also keeps two codes. Zero, a text that is
  // no number and a missing count keep none.
  expect(
    [2, -2, 0, 'x', undefined].map((count) => truncateUniCodes(['A', 'B', 'C'], count).join('')),
  ).toEqual(['AB', 'AB', '', '', '']);
  // A line without a picked number is still sent, with 0.
  expect(buildLocatOffDetails([{ locatNumOpDetId: 7 }, { __pickedNum: 2, uniCode: ['A'] }])).toEqual([
    { locatNumOpDetId: 7, actualNum: 0 },
    { actualNum: 2, uniCodes: 'A' },
  ]);
});

// An unchanged count is left out. A count of 0 differs from no earlier count and is sent, and
// codes make a line due even if its number is the same.
test.each([
  [{ __checkNum: 3, verifyNum: 3 }, false],
  [{ __checkNum: 0 }, true],
  [{ __checkNum: 3, verifyNum: 3, uniCode: ['A'] }, true],
])('the check %j has to be sent: %s', (line, expected) => {
  expect(shouldSubmitCheckItem(line)).toBe(expected);
});
