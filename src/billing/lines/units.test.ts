import { type BillLine, type LineUnit } from './billLine';
import { newGroup } from './groups';
import { labelSections } from './labelSections';
import { testLine } from './testLines';
import { inOneUnit, toChosenUnit } from './units';

const units: Record<string, LineUnit> = {
  pack: { conversionCoefficient: '12', conversionUnit: 'pack' },
  half: { conversionCoefficient: 6, conversionUnit: 'half' },
  piece: { conversionCoefficient: 1, conversionUnit: 'piece' },
};

/** "24, 1 pack": a line of 24 in the base unit, and one of a pack. */
const linesOf = (text: string) =>
  text.split(', ').map((part) => {
    const [num, unit = ''] = part.split(' ');
    return testLine({ num: Number(num), ...units[unit] });
  });
const textOf = (lines: readonly BillLine[]) =>
  lines.map(({ num, conversionUnit = '' }) => `${num} ${conversionUnit}`.trim()).join(', ');

test.each([
  ['12, 1 pack', '1 pack, 1 pack'],
  ['5, 1 pack', '5, 12'],
  ['2 pack, 3 piece', '24 piece, 3 piece'],
  ['2 pack, 1', '24, 1'],
  ['2 pack, 1 half', '4 half, 1 half'],
  ['-24, -1 pack', '-2 pack, -1 pack'],
  ['0.5 pack, 1 pack', '0.5 pack, 1 pack'],
  ['0.5 pack, 24, 1 pack', '6, 24, 12'],
])('a style of %s becomes %s', (lines, expected) => {
  expect(textOf(inOneUnit(linesOf(lines)))).toBe(expected);
});

test('every piece of a pack gets a label', () => {
  const [style] = labelSections([newGroup(testLine({ num: 2, ...units['pack'] }))]);
  expect(style).toMatchObject({ overData: { count: 24 }, data: [{ num: 24 }] });
});

test('a rest that fills no pack keeps a style in pieces', () => {
  const line = testLine({ num: 24, restNum: 5 });
  expect(inOneUnit([line, testLine(units['pack'])])).toMatchObject([{ num: 24, restNum: 5 }, { num: 12 }]);
});

test.each([
  ['24', undefined, [2, undefined, '12']],
  ['24', '12', [2, 1, '12']],
  ['24', '17', ['24', '17', undefined]],
  ['7', undefined, ['7', undefined, undefined]],
])('a stored line of %s pieces in packs, of which %s are open, is loaded as %j', (num, restNum, expected) => {
  const line = toChosenUnit(testLine({ num, restNum, unitId: '5', unitName: 'pack', conversionNum: '12' }));
  expect([line.num, line.restNum, line.conversionCoefficient]).toEqual(expected);
});
