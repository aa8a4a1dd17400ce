/*
 * Checks the arithmetic of a received style on small hand-made styles: splitting and checking
 * lines, pricing them, and what is saved in the end. Quantities and amounts are texts, so the
 * expected values also fix how they are written, such as 9.90 for a price but 19.8 for a total.
 */
import type { ScanSku, ScanSpu } from './ScanSpu';
import {
  commonPrice,
  effectiveLines,
  lineRows,
  recalculateSPUTotal,
  savedSpu,
  setLinePrice,
  splitLine,
  toggleLine,
  toggleSpu,
} from './spuLines';

const sku = (num: string, price: string): ScanSku => ({
  ...{ color: 'red', colorId: '1', size: 'M', sizeId: '4', capability: '1', total: '0' },
  ...{ num, price, checked: true, showColorSizeEdit: true },
});

/**
 * The style starts with its totals calculated, as after a preview. The cast permits leaving out
 * fields that these functions do not read.
 */
const spuOf = (lines: ScanSku[], fields: Partial<ScanSpu> = {}) =>
  recalculateSPUTotal({ key: 'k', normalColorSize: false, ...fields, colorSizeDetails: lines } as ScanSpu);

const totals = ({ num, total }: ScanSpu) => [num, total];
const own = (num: string) => ({ colorName: 'blue', colorId: '2', sizeName: 'L', sizeId: '5', num });
const uniform = { color: 'uniform', size: 'uniform' };

test('a split line is booked as its own lines, and its mark follows theirs', () => {
  const split = splitLine(spuOf([sku('5', '9.9')]), 0, [own('2'), own('3')]);
  expect(effectiveLines(split).map(({ price, total }) => [price, total])).toEqual([
    ['9.90', '19.8'],
    ['9.90', '29.7'],
  ]);
  expect(totals(split)).toEqual(['5', '49.5']);
  // One unchecked own line unchecks the split line as well. Toggling that line then checks all of
  // its own lines again, as not all of them were checked.
  const partly = toggleLine(split, { index: 0, ownIndex: 1 });
  expect([partly.colorSizeDetails[0]?.checked, ...totals(partly)]).toEqual([false, '2', '19.8']);
  expect(totals(toggleLine(partly, { index: 0 }))).toEqual(['5', '49.5']);
  expect(totals(toggleSpu(split))).toEqual(['0', '0']);
});

// The lines' own prices give 10 + 3 × 11 = 43, a style price of 11 gives 4 × 11 = 44. A price of 0
// counts as given and must not fall back to the lines.
test.each([
  ['the lines’ own prices', {}, '43'],
  ['one price for the style', { price: '11' }, '44'],
  ['a price of 0', { price: '0' }, '0'],
])('amounts and saved lines agree with %s', (_, fields, total) => {
  const spu = spuOf([sku('1', '10'), sku('3', '11')], fields);
  expect(spu.total).toBe(total);
  const saved = savedSpu(spu, uniform, 2) as ScanSpu;
  const sum = saved.colorSizeDetails.reduce((all, line) => all + Number(line.total), 0);
  // The saved prices must explain the total too, so a style price has to replace those of the
  // lines.
  const product = saved.colorSizeDetails.reduce(
    (all, { num, price }) => all + Number(num) * Number(price),
    0,
  );
  expect([sum, product]).toEqual([Number(total), Number(total)]);
});

test('a style without a checked line is not saved, and one in the uniform mode has one line', () => {
  const lines = [
    { ...sku('1', '10'), providerSku: '7_1_4' },
    { ...sku('3', '10'), providerSku: '7_2_4' },
  ];
  const spu = spuOf(lines, { normalColorSize: true, price: '10' });
  expect((savedSpu(spu, uniform, 2) as ScanSpu).colorSizeDetails).toEqual([
    { ...uniform, colorId: '', sizeId: '', num: '4', price: '10', total: '40', providerSku: '7_1_4,7_2_4' },
  ]);
  expect(savedSpu(toggleSpu(spu), uniform, 2)).toBeUndefined();
});

// The style's 19 is only a shown mean and is ignored: 9 × 20 + 10 = 190. For 31 over 3 pieces the
// price is rounded to 10.333, but the total stays 31. Taken and returned pieces would cancel out
// to a quantity of 0 in one line.
test('a uniform line costs what its pieces cost, and returned pieces have a line of their own', () => {
  const savedLines = (...lines: ScanSku[]) => {
    const spu = spuOf(lines, { normalColorSize: true, price: '19' });
    const { total, colorSizeDetails } = savedSpu(spu, uniform, 3) as ScanSpu;
    return [total, colorSizeDetails.map((line) => [line.num, line.price, line.total])];
  };
  expect(savedLines(sku('9', '20'), sku('1', '10'))).toEqual(['190', [['10', '19.00', '190']]]);
  expect(savedLines(sku('2', '10'), sku('1', '11'))).toEqual(['31', [['3', '10.333', '31']]]);
  expect(savedLines(sku('2', '12.345'), sku('-2', '10'))).toEqual([
    '4.69',
    [
      ['2', '12.345', '24.69'],
      ['-2', '10', '-20'],
    ],
  ]);
});

test('the table shows own lines under the line that was split', () => {
  const spu = splitLine(spuOf([sku('1', '1'), sku('5', '1'), sku('1', '1')]), 1, [own('2'), own('3')]);
  expect(lineRows(spu).map(({ index, ownIndex }) => [index, ownIndex])).toEqual([
    [0, -1],
    [1, -1],
    [1, 0],
    [1, 1],
    [2, -1],
  ]);
  // Without a place the price goes to all lines, own ones included: 7 × 2 = 14.
  expect(totals(setLinePrice(spu, '2'))).toEqual(['7', '14']);
});

test('sale prices follow the lines only while their prices agree', () => {
  expect(commonPrice(spuOf([sku('1', '10'), sku('1', '10')]))).toBe(10);
  expect(commonPrice(spuOf([sku('1', '10'), sku('1', '12')]))).toBeUndefined();
});
