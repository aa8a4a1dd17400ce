/*
 * Checks that lines can change their unit without changing their pieces: when a style is brought
 * to one unit, when stored lines are loaded, and when they are saved again. `linesOf` turns a
 * short text into lines and `textOf` writes lines back in the same form, so a table row reads as
 * input and result. The save tests run `toShownUnits`, then an edit, then `toBaseUnit`, because
 * the save relies on the `storedNum` that loading sets.
 */
import { type BillLine, type LineUnit } from './billLine';
import { newGroup } from './groups';
import { labelSections } from './labelSections';
import { testLine } from './testLines';
import { inOneUnit, toBaseUnit, toChosenUnit, toShownUnits } from './units';

const units: Record<string, LineUnit> = {
  pack: { conversionCoefficient: '12', conversionUnit: 'pack' },
  half: { conversionCoefficient: 6, conversionUnit: 'half' },
  piece: { conversionCoefficient: 1, conversionUnit: 'piece' },
};

/** "24, 1 pack": a line of 24 in the base unit, and one of a pack. */
const linesOf = (text: string) =>
  text.split(', ').map((part) => {
    // A part without a unit looks up `units['']`, which is undefined and spreads to nothing, so
    // the line stays in base units.
    const [num, unit = ''] = part.split(' ');
    return testLine({ num: Number(num), ...units[unit] });
  });
/**
 * The stored form of a pack. Beside these fields `num` counts pieces, while beside
 * `conversionCoefficient` it counts packs.
 */
const inPacks = { unitId: 'pack', unitName: 'Pack', conversionNum: '12' };
const textOf = (lines: readonly BillLine[]) =>
  lines.map(({ num, conversionUnit = '' }) => `${num} ${conversionUnit}`.trim()).join(', ');

// The last line decides the unit. In "5, 1 pack" 5 / 12 is not whole, so both lines go to pieces.
// "0.5 pack, 1 pack" stays, since lines that share a unit already are not checked for whole
// numbers.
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
  // 24 pieces would be 2 packs, but 5 open pieces are 5 / 12 of one, and a single broken quantity
  // holds back the whole style.
  const line = testLine({ num: 24, restNum: 5 });
  expect(inOneUnit([line, testLine(units['pack'])])).toMatchObject([{ num: 24, restNum: 5 }, { num: 12 }]);
});

// A converted line has numbers, while one that stays in pieces keeps its stored strings, hence
// '24' beside 2.
test.each([
  ['24', undefined, [2, undefined, '12']],
  ['24', '12', [2, 1, '12']],
  ['24', '17', ['24', '17', undefined]],
  ['7', undefined, ['7', undefined, undefined]],
])('a stored line of %s pieces in packs, of which %s are open, is loaded as %j', (num, restNum, expected) => {
  const line = toChosenUnit(testLine({ num, restNum, ...inPacks }));
  expect([line.num, line.restNum, line.conversionCoefficient]).toEqual(expected);
});

// The stored unit outlives an edit while the quantity is still 18 or divides by 12, as 36 does and
// 30 does not. In the last case 24 would fill two packs, but choosing half packs has already
// cleared the stored unit.
test.each<[string, (line: BillLine) => BillLine, string]>([
  ['nothing', (line) => line, '18 pack'],
  ['the quantity, to full packs', (line) => ({ ...line, num: 36 }), '36 pack'],
  ['the quantity, to a part of a pack', (line) => ({ ...line, num: 30 }), '30'],
  ['the unit, to pieces', (line) => inOneUnit([line, testLine(units['piece'])])[0]!, '18 piece'],
  [
    'the unit, to half packs, and a scan of 6 pieces',
    (line) => ({ ...inOneUnit([inOneUnit([line, testLine(units['half'])])[0]!, testLine()])[0]!, num: 24 }),
    '24',
  ],
])('1.5 packs that are shown in pieces are saved after a change of %s', (_, change, expected) => {
  const [loaded] = toShownUnits([testLine({ num: '18', ...inPacks })], true);
  const { num, unitId = '' } = toBaseUnit(change(loaded!));
  expect(`${num} ${unitId}`.trim()).toBe(expected);
});

// Loaded alone, the lines would be 2 packs and 5 pieces, two different units, so both are shown in
// pieces. `toEqual` ignores fields that are undefined, such as the unit of the second line after
// the save.
test('a style that is stored in several units is shown in pieces, and saved as it was', () => {
  const stored = [testLine({ num: 24, ...inPacks }), testLine({ num: 5 })];
  const shown = toShownUnits(stored);
  expect(textOf(inOneUnit(shown))).toBe('24, 5');
  expect(shown.map(toBaseUnit)).toEqual(stored);
});
