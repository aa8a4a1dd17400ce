/*
 * Checks how an edited page of lines is merged with a bill that changed while the page was open.
 * Three states meet: the lines the page started from, those the bill holds now, and those entered
 * on the page. What the bill gained or lost between the first two is added to the third, while
 * remarks, prices and stored units each follow a condition of their own. In the first table the
 * lines are short texts, read by `linesOf` and written back by `textOf`.
 */
import type { BillLine } from './billLine';
import { testLine } from './testLines';
import { inOneUnit } from './units';
import { withBillChanges, withNewPrice } from './withBillChanges';

/** "S2 M1p L1@u7": two pieces in S, a pack of 12 in M, and the piece with the code u7 in L. */
const linesOf = (text: string) =>
  [...text.matchAll(/([SML])(-?\d+)(p?)(?:@(\w+))?/g)].map(([, size, num, pack, code]) =>
    testLine({
      sku: `1_1_${size}`,
      num: Number(num),
      ...(pack && { conversionCoefficient: '12', conversionUnit: 'pack' }),
      ...(code && { _fromUniCode: code }),
    }),
  );
/**
 * The filter drops undefined parts and not all falsy ones, since a quantity of 0 has to show up as
 * "S0".
 */
const textOf = (lines: readonly BillLine[]) =>
  lines
    .map(({ mat_propdres_sizeid: size, num, conversionUnit, _fromUniCode: code }) =>
      [size, num, conversionUnit && 'p', code && `@${code}`].filter((part) => part !== undefined).join(''),
    )
    .join(' ');

// The columns are the lines at opening, on the bill now, entered, and expected. For "fewer pieces"
// the bill went from 5 to 3, so 6 entered become 6 - 2 = 4. With 2 entered and 4 lost the result
// would be -2, a change of direction, so the line goes. A line entered as 0 stays at 0 instead of
// going below it.
test.each([
  ['nothing', 'S2', 'S2', 'S3 M1', 'S3 M1'],
  ['3 more pieces', 'S2', 'S5', 'S2 M1', 'S5 M1'],
  ['a size that the page has as well', '', 'M3', 'M1', 'M4'],
  ['another size, and a piece with a code', 'S2', 'S2 L1 S1@u7', 'S3', 'S3 L1 S1@u7'],
  ['pieces of a size that the page has removed', 'S2 M1', 'S5 M1', 'M1', 'M1 S3'],
  ['fewer pieces', 'S5', 'S3', 'S6', 'S4'],
  ['the loss of a line', 'S2 M1', 'M1', 'S2 M2', 'M2'],
  ['the loss of more than the page leaves', 'S5', 'S1', 'S2', ''],
  ['the loss of all that the page leaves', 'S5', 'S3', 'S2', ''],
  ['a return', 'S2', 'S2 S-1', 'S3', 'S3 S-1'],
  ['a piece of a size that was counted as 0 on the page', 'S5', 'S6', 'S0', 'S1'],
  ['fewer pieces of a size that was counted as 0 on the page', 'S5', 'S4', 'S0', 'S0'],
  ['a size that was corrected to 0', 'S5 M1', 'S0 M1', 'S5 M2', 'S0 M2'],
  ['the loss of a size that was counted as 0', 'S0 M1', 'M1', 'S0 M2', 'M2'],
  ['a piece, which opens the packs', 'S1p M1p', 'S13 M12', 'S1p M2p', 'S13 M24'],
  ['a pack', 'S1p', 'S3p', 'S1p M1p', 'S3p M1p'],
])('a page that replaces lines keeps what the bill has gained: %s', (_, opened, held, entered, expected) => {
  // The merge treats each SKU by itself and can leave S in pieces beside M in packs, so
  // `inOneUnit` has to follow. It takes the entered lines first, though the table lists them
  // third.
  const [before, now, lines] = [opened, held, entered].map(linesOf);
  expect(textOf(inOneUnit(withBillChanges(lines!, before!, now!)))).toBe(expected);
});

test.each([
  ['2 pieces more', 3],
  ['the same pieces', 1],
])('a remark that was written on the bill meanwhile is kept, with %s', (_, num) => {
  const opened = [testLine({ rem: 'red' }), testLine({ sku: '1_1_2', rem: 'blue' })];
  // `opened` also serves as the entered lines, so every difference comes from the bill: with `num`
  // 3 it has gained 3 - 1 = 2 pieces, and with 1 none.
  const held = [testLine({ num, rem: 'gift' }), opened[1]!];
  expect(withBillChanges(opened, opened, held)).toMatchObject([
    { num, rem: 'gift' },
    { num: 1, rem: 'blue' },
  ]);
});

test.each([
  ['was', 10, 8],
  ['was not', 9, 9],
])(
  'a price that the bill got meanwhile is kept if the one on the page %s that of the bill',
  (_, shown, price) => {
    // The page was opened at the default price of 10. Showing 10 means the user left it alone, so
    // the bill's 8 wins and the total becomes 2 * 8 = 16. A 9 is the user's own and stays, with a
    // total of 18.
    const entered = [testLine({ num: 2, price: shown, total: 2 * shown })];
    const [line] = withBillChanges(entered, [testLine()], [testLine({ price: 8 })]);
    expect(line).toMatchObject({ num: 2, price, total: 2 * price });
  },
);

test.each([
  ['keeps its stored unit', undefined, 'pack'],
  ['loses it if the user has chosen another one', 'piece', undefined],
])('a line that a page replaces %s', (_, conversionUnit, unitId) => {
  // Opened and held are the same line, so no pieces are gained and the unit alone is at stake.
  const held = testLine({ num: 24, unitId: 'pack', conversionNum: 12, storedNum: 24 });
  const [line] = withBillChanges([testLine({ num: 24, conversionUnit })], [held], [held]);
  expect(line?.unitId).toBe(unitId);
});

test('an edited line waits for its last price if its line on the bill has begun to', () => {
  // The price itself is still the one at opening, so the flag is all that the edited line takes
  // over.
  const waiting = testLine({ loadLastPriceFlag: false });
  expect(withNewPrice(testLine({ num: 2 }), testLine(), waiting)).toEqual({ ...waiting, num: 2 });
});

test('the amount, the hands and the open quantity follow the pieces', () => {
  // The bill gained 12 pieces and 2 hands: 6 + 12 = 18 pieces and 1 + 2 = 3 hands. The 4 delivered
  // pieces stay delivered, so 18 - 4 = 14 are open, and the total is 18 * 10 = 180.
  const line = { num: 6, groupnum: 1, numberOfGroup: 6, restNum: 2 };
  const [changed] = withBillChanges(
    [testLine(line)],
    [testLine(line)],
    [testLine({ ...line, num: 18, groupnum: 3 })],
  );
  expect(changed).toMatchObject({ num: 18, groupnum: 3, restNum: 14, total: 180 });
});
