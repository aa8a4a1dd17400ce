/*
 * Pins down the merge rules for bill lines and the predicates they rest on. Table rows run
 * `mergeLines` with one held and one added line, both made by `testLine` from the few fields that
 * matter to the case. The later tests cover the search for repeated lines, the direction of a
 * line, and what counts as a price.
 */
import {
  type BillLine,
  getSingleSPUPriceDesc,
  isPriceEmptyOrZero,
  isPriceMissing,
  isReturnRow,
  isTakeRow,
} from './billLine';
import { findRepeats, type MergeOptions, mergeLines, takeEntry } from './mergeLines';
import { testLine } from './testLines';

type Fields = Partial<BillLine>;

// Each row gives the name, the held line's fields, the added line's fields, the options and the
// expected lines. Fields left out come from `testLine`, whose quantity is 1 and price 10. So 2
// packs of 12 plus one piece become 24 + 1 = 25 pieces worth 250, with a rest of 12 + 1 = 13. The
// other way round, 24 pieces plus one pack of 12 become 3 packs, worth 3 * 12 * 10 = 360.
test.each<[string, Fields, Fields, MergeOptions, Fields[]]>([
  [
    'adds quantities exactly and takes the new prices',
    { num: 0.1, rem: 'old' },
    { num: '0.2', price: 20, rem: 'new' },
    {},
    [{ num: 0.3, price: 20, total: 6, rem: 'old' }],
  ],
  ['keeps a return apart from a sale', { num: 2 }, { num: -2 }, {}, [{ num: 2 }, { num: -2 }]],
  ['removes a line that nets out', { num: 2 }, { num: -2 }, { ignoreSign: true, removeZero: true }, []],
  ['keeps a line that nets out by default', { num: 2 }, { num: -2 }, { ignoreSign: true }, [{ num: 0 }]],
  ['keeps the delivered part', { num: 2, restNum: 1 }, {}, { keepRestNum: true }, [{ num: 3, restNum: 2 }]],
  [
    'gives an appended line its full rest',
    {},
    { num: '4' },
    { keepRestNum: true, appendOnly: true },
    [{ num: 1 }, { restNum: 4 }],
  ],
  [
    'adds hands',
    { num: 6, groupnum: '1' },
    { num: 12, groupnum: 2, numberOfGroup: 6 },
    { byGroup: true },
    [{ num: 18, groupnum: 3, numberOfGroup: 6 }],
  ],
  [
    'adds a piece to packs as a piece',
    { num: 2, restNum: 1, conversionCoefficient: '12' },
    {},
    { keepRestNum: true },
    [{ num: 25, restNum: 13, total: 250 }],
  ],
  [
    'adds a pack to pieces that fill one',
    { num: 24 },
    { conversionCoefficient: 12 },
    { take: takeEntry },
    [{ num: 3, conversionCoefficient: 12, total: 360 }],
  ],
  ['never merges a new unique-code line', {}, { _fromUniCode: 'u1' }, {}, [{ num: 1 }, { num: 1 }]],
  ['never merges into an RFID line', { uniCodes: ['e1'] }, {}, {}, [{ num: 1 }, { num: 1 }]],
  [
    'joins codes on request',
    { _fromUniCode: 'a' },
    { _fromUniCode: 'b' },
    { joinCodes: true },
    [{ num: 2, _fromUniCode: 'a,b' }],
  ],
  [
    'keeps what was given away apart from pieces that cost something',
    { price: 0 },
    { price: 10 },
    { keepsGifts: true },
    [
      { num: 1, price: 0 },
      { num: 1, price: 10 },
    ],
  ],
  [
    'lets a return take back what was given away',
    { price: 0 },
    { num: -1, price: 10 },
    { keepsGifts: true, ignoreSign: true, removeZero: true },
    [],
  ],
  [
    'gives goods that had no price the new one',
    { price: 0, originalPrice: 0 },
    { price: 10 },
    { keepsGifts: true },
    [{ num: 2, price: 10 }],
  ],
  [
    'gives them the new one also if the bill was saved without their list price',
    { price: 0 },
    { price: 10, originalPrice: 0 },
    { keepsGifts: true },
    [{ num: 2, price: 10 }],
  ],
  [
    'keeps a return apart from owed goods that are taken off',
    { num: -1, billid: 5, capability: 4 },
    { num: -2 },
    {},
    [{ num: -1 }, { num: -2 }],
  ],
  [
    'takes the remark of an entered line',
    { rem: 'old' },
    { rem: 'new', price: '' },
    { take: takeEntry },
    [{ rem: 'new', price: 0, total: 0, stdpricetype: '' }],
  ],
  [
    'keeps the remark if the entered line has none',
    { rem: 'old' },
    {},
    { take: takeEntry },
    [{ rem: 'old' }],
  ],
])('mergeLines %s', (_, held, added, options, expected) => {
  // Freezing the array and its lines makes a write to either throw, which holds `mergeLines` to
  // its promise to change no argument. The freeze is shallow: a nested array such as `uniCodes`
  // stays writable.
  const frozen = (fields: Fields) => Object.freeze([Object.freeze(testLine(fields))]);
  // Only the listed fields are compared, but the number of lines must match exactly, so `[]`
  // proves a removal and two entries prove that nothing merged.
  expect(mergeLines(frozen(held), frozen(added), options)).toMatchObject(expected);
});

test('findRepeats names the lines held with the same direction', () => {
  const held = [testLine(), testLine({ sku: '1_2_1' })];
  // The first line has the SKU of a held one but the opposite sign, so only the second is
  // reported.
  const added = [testLine({ num: -1 }), testLine({ sku: '1_2_1' })];
  expect(findRepeats(held, added)).toEqual({ flag: true, msg: 'C2 S1; ' });
  expect(findRepeats([], added).flag).toBe(false);
});

// The sign alone does not decide: -3 is taken with capability 4 and returned with '64'. A quantity
// that is no number is neither, so one predicate is not the negation of the other.
test.each<[Fields, boolean, boolean]>([
  [{ num: -3, capability: 4 }, true, false],
  [{ num: -3, capability: '64' }, false, true],
  [{ num: 'abc' }, false, false],
  [{ num: '2' }, true, false],
])('line %j: taken %s, returned %s', (fields, taken, returned) => {
  expect([isTakeRow(testLine(fields)), isReturnRow(testLine(fields))]).toEqual([taken, returned]);
});

test('0 is a price; blanks and letters are none', () => {
  expect(['  ', undefined, 'x', 0, '0'].map(isPriceMissing)).toEqual([true, true, true, false, false]);
  expect(['0', '0.1'].map(isPriceEmptyOrZero)).toEqual([true, false]);
  // '88' and 88 count as one price and the blank is skipped, so no range appears.
  expect(getSingleSPUPriceDesc({ details: [{ price: '88' }, { price: 88 }, { price: '' }] })).toBe('88');
  expect(getSingleSPUPriceDesc({ details: [{ price: 120 }, { price: '88' }] })).toBe('88~120');
});
