/*
 * Checks the pure functions behind parking a batch: building its body, finding lines that block
 * it, reading the stored text back, filling in prices and listing changed styles. They take plain
 * data, with lines made by testLine, so no form or service has to be started. Most cases fix edge
 * values, such as a discount of 0 against an empty one.
 */
import type { BillLine } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import {
  buildBatchTempSnapshot,
  findIncompleteBatchTempRow,
  isBatchTempLegacy,
  parseBatchTempData,
} from './batchTempSnapshot';
import { fillMissingPurPrice } from './fillMissingPurPrice';
import { formatMismatchStyles } from './replacedProviders';

const main = {
  prodate: '2026-01-02',
  remark: '',
  deliver: '',
  invid: '',
  purchaseMark: '',
  shopid: '1',
  maindiscount: '',
};
/**
 * Each call shares the same head, so the cases differ only in their lines and in the right to see
 * prices.
 */
const park = (skus: BillLine[], hasPricePermission = true) =>
  buildBatchTempSnapshot({ main, skus, hasPricePermission, appVersion: '1' });

// The first case gives -3 × 10.005 × 0.9 = -27.0135, which becomes -27.01. An empty discount
// counts as 1, but 0 is kept and makes the sum 0.
test.each([
  ['rounds a return like a purchase', { num: -3, price: 10.005, discount: 0.9 }, true, -27.01],
  ['takes a discount that is no number as none', { num: 2, price: 10, discount: '' }, true, 20],
  ['keeps a discount of 0', { num: 2, price: 10, discount: 0 }, true, 0],
  ['hides prices', { num: 2, price: 10 }, false, 0],
])('the sum of a parked batch %s', (_name, fields, mayPrice, totalsum) => {
  expect(park([testLine(fields)], mayPrice)).toMatchObject({ rownum: 1, totalsum });
});

// A line with style "0" is skipped but still counted, hence index 2 in the first case. In the
// second case the provider "0" is reported before the quantity of 0.
test.each([
  [
    [
      { mat_propdres_styleid: '0', num: 0 },
      { mainDwid: '9', num: 0 },
    ],
    { index: 2, reason: 'num' },
  ],
  [[{ mainDwid: '9' }, { mainDwid: '0', num: 0 }], { index: 2, reason: 'provider' }],
  [[{ mainDwid: '9' }], undefined],
])('the first incomplete line of %j is %j', (lines, found) => {
  expect(findIncompleteBatchTempRow(lines.map((line) => testLine(line)))).toEqual(found);
});

// Row numbers 2, 1, 3 come back as styles 8, 7, 9, and the null entry is dropped. Style 7 has no
// stored total, so it gets 3 × 5 = 15. Style 9 keeps its stored 16, where calculating would give 3
// × 5.33 = 15.99.
test('lines come back in the order of their row numbers, and other charges are only counted', () => {
  const details = [
    { styleid: '7', rowid: 2, num: 3, price: '10', discount: '0.5', dwid: '0' },
    { styleid: '8', rowid: 1, num: 1, price: '', dwid: '9', show_dwid: 'Mill', show_styleid: 'A8,Coat' },
    { styleid: '9', rowid: 3, num: 3, price: '10', discount: '0.533', total: '16' },
    null,
  ];
  const stored = JSON.stringify({ details, specials: [{ styleid: '1' }, { styleid: '' }] });
  const { skus, specials } = parseBatchTempData(stored);
  expect(specials).toBe(1);
  expect(skus).toMatchObject([
    { mat_propdres_styleid: '8', show_mat_propdres_styleid: 'A8', mainDwid: '9', orgName: 'Mill' },
    { mat_propdres_styleid: '7', price: 10, realprice: 5, total: 15 },
    { mat_propdres_styleid: '9', total: 16 },
  ]);
  // An empty price must stay missing rather than turn into 0, since fillMissingPurPrice leaves a
  // price of 0 alone.
  expect(skus[0]).not.toHaveProperty('price');
  expect(skus[1]).not.toHaveProperty('mainDwid');
  expect(() => parseBatchTempData('{')).toThrow(/^tempDataJson parse failed: /);
});

// A set version marks the earlier format even if there is text, while the version "0" counts as
// none.
test.each([
  [undefined, true],
  [{ tempDataJson: '{}', tempVer: '1' }, true],
  [{ tempDataJson: '' }, true],
  [{ tempDataJson: '{}' }, false],
  [{ tempDataJson: '{}', tempVer: '0' }, false],
])('the stored batch %j is of an earlier format: %s', (stored, isLegacy) => {
  expect(isBatchTempLegacy(stored)).toBe(isLegacy);
});

test('only a missing price is filled, and its amount is not rounded', () => {
  const free = testLine({ price: 0 });
  expect(fillMissingPurPrice(free, '40', 2)).toBe(free);
  // The real price is 11.11 × 0.9 = 9.999, rounded to 10, and the amount is 10 × 1.005 = 10.05.
  const parked = testLine({ num: 1.005, discount: 0.9 });
  expect(fillMissingPurPrice({ ...parked, price: undefined }, '11.11', 2)).toMatchObject({
    price: 11.11,
    realprice: 10,
    total: 10.05,
  });
});

test('more than ten styles are listed with their number', () => {
  const names = Array.from({ length: 11 }, (_, index) => `A${index}`);
  const tail = (total: number) => ` of ${total}`;
  expect(formatMismatchStyles(names.slice(0, 2), ', ', tail)).toBe('A0, A1');
  expect(formatMismatchStyles(names, ',', tail)).toMatch(/^A0,.*,A9 of 11$/);
});
