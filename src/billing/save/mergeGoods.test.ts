/*
 * Gives `mergeGoods` three small states of a bill's lines, as loaded, as the user has them and as
 * stored meanwhile, and checks the lines that come out. The first table is about whole lines:
 * which of them stay, go or count as the same line. The second merges single fields of one coat,
 * and the tests after it cover deliveries, scanned pieces, bill discounts and a change of
 * customer. `merge` builds the states under equal terms, while tests about terms call `mergeGoods`
 * directly. `shown` shortens the result to texts, whose order is checked as well.
 */
import type { BillLine } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { startRounding } from '../money/rounding';
import { type GoodsState, mergeGoods, type PriceTerms } from './mergeGoods';

/**
 * `total` is `num` times `realprice`, and cases that change one of them by hand rely on that. The
 * first part of `sku` is the style, by which the results name the line: '1 3' is three coats.
 */
const COAT = { sku: '1_1_1', num: 2, price: 100, realprice: 100, total: 200 };
const SHIRT = { sku: '2_1_1', num: 1, price: 20, realprice: 20, total: 20 };
/**
 * The same `prices` on all sides mean that nobody has changed the customer.
 */
const ann = { prices: 'Ann', discount: 0 };

type Lines = Parameters<typeof testLine>[0][];

const state = (lines: Lines, terms: PriceTerms = ann): GoodsState => ({
  lines: lines.map((line) => testLine(line)),
  ...terms,
});

interface Bills {
  loaded: Lines;
  mine: Lines;
  stored: Lines;
}

const merge = ({ loaded, mine, stored }: Bills, joinsCodes = true): BillLine[] => {
  // Loaded lines get the keys 1, 2 and so on, unless a case brings its own `pk`, which wins
  // because the line is spread last.
  const known = loaded.map((line, at) => ({ pk: at + 1, ...line }));
  return mergeGoods({ loaded: state(known), mine: state(mine), stored: state(stored) }, ann, {
    rounding: startRounding(2),
    joinsCodes,
  });
};

/**
 * A field without a value leaves an empty text after the blank, so '1 80 ' with its blank at the
 * end is intended.
 */
const shown = (lines: readonly BillLine[], fields: readonly (keyof BillLine)[] = ['num']) =>
  lines.map((line) => [line.mat_propdres_styleid, ...fields.map((field) => line[field])].join(' '));

// A change on one side wins over no change, and the user wins where both have changed. With two
// equal coats and a return, the counts 2, 2, -1 become 2, 4, -1 for the user and 5, 2, -3 in the
// book. The merge takes 5, 4 and -3, so the second coat must not be matched with the first.
test.each<[string, Bills, string[]]>([
  [
    'the user keeps what a colleague has added and changed',
    { loaded: [COAT], mine: [{ ...COAT, num: 3 }], stored: [COAT, SHIRT] },
    ['1 3', '2 1'],
  ],
  [
    'a line that one of them has removed goes',
    { loaded: [COAT, SHIRT, { sku: '3_1_1' }], mine: [COAT, { sku: '3_1_1' }], stored: [COAT, SHIRT] },
    ['1 2'],
  ],
  [
    'the user decides about a line that he has changed and a colleague removed',
    { loaded: [COAT, SHIRT], mine: [{ ...COAT, num: 3 }, SHIRT], stored: [SHIRT] },
    ['1 3', '2 1'],
  ],
  [
    'the user decides about a line that he has removed and a colleague changed',
    { loaded: [COAT, SHIRT], mine: [SHIRT], stored: [{ ...COAT, num: 3 }, SHIRT] },
    ['2 1'],
  ],
  [
    'of two counts of one line the one of the user holds',
    { loaded: [COAT], mine: [{ ...COAT, num: 5 }], stored: [{ ...COAT, num: 4 }] },
    ['1 5'],
  ],
  [
    'goods that both have added are one line, as the user has counted it',
    { loaded: [COAT], mine: [COAT, { ...SHIRT, num: 5 }], stored: [COAT, { ...SHIRT, num: 4 }] },
    ['1 2', '2 5'],
  ],
  [
    'a return is another line than a sale, and so is the second line of the same goods',
    {
      loaded: [COAT, COAT, { ...COAT, num: -1 }],
      mine: [COAT, { ...COAT, num: 4 }, { ...COAT, num: -1 }],
      stored: [{ ...COAT, num: 5 }, COAT, { ...COAT, num: -3 }],
    },
    ['1 5', '1 4', '1 -3'],
  ],
  [
    'owed goods are named by their bill, which may come first or last',
    {
      loaded: [
        { ...COAT, capability: 4, billid: 71 },
        { ...COAT, capability: 4, billid: 72 },
      ],
      mine: [{ ...COAT, capability: 4, billid: 72 }],
      stored: [
        { ...COAT, capability: 4, billid: 71 },
        { ...COAT, capability: 4, billid: 72, num: 1 },
      ],
    },
    ['1 1'],
  ],
  [
    'goods in several locations are named by the location',
    {
      loaded: [
        { ...COAT, wmsLocatId: 1 },
        { ...COAT, wmsLocatId: 2 },
      ],
      mine: [{ ...COAT, wmsLocatId: 2, num: 7 }],
      stored: [
        { ...COAT, wmsLocatId: 1 },
        { ...COAT, wmsLocatId: 2 },
      ],
    },
    ['1 7'],
  ],
])('%s', (_, bills, expected) => {
  expect(shown(merge(bills))).toEqual(expected);
});

// Each row has the user's fields, the colleague's fields and the expected ones, all put on the
// same coat. Amounts are worked out again from the merged fields: 3 pieces at 90 give 270, and a
// price of 50 with discount 0.5 gives 25 each. Boxes are compared in pieces: one box of 2 is the
// loaded quantity and so no change, and the colleague's 4 pieces become 2 boxes.
test.each<[string, Lines[0], Lines[0], Partial<BillLine>]>([
  [
    'quantity and price',
    { num: 3, total: 300 },
    { price: 90, realprice: 90 },
    { num: 3, realprice: 90, total: 270 },
  ],
  ['note and received quantity', { rem: 'Torn' }, { recvnum: 1 }, { rem: 'Torn', recvnum: 1, num: 2 }],
  [
    'price and discount',
    { price: 50, realprice: 50 },
    { discount: 0.5, realprice: 50 },
    { realprice: 25, total: 50 },
  ],
  [
    'the real price that somebody has rounded or typed for this price and discount',
    { num: 3 },
    { discount: 0.333, realprice: 33 },
    { realprice: 33, total: 99 },
  ],
  ['a typed amount', { rem: 'Torn' }, { total: 199.99 }, { total: 199.99 }],
  [
    'pieces, where one of them counts in boxes',
    { num: 1, conversionCoefficient: 12, conversionUnit: 7 },
    { num: 24 },
    { num: 1, conversionCoefficient: 12 },
  ],
  [
    'the box of the user with the pieces of a colleague',
    { num: 1, conversionCoefficient: 2, conversionUnit: 7 },
    { num: 4 },
    { num: 2, conversionCoefficient: 2 },
  ],
])('each field is merged by itself: %s', (_, own, theirs, expected) => {
  // Only the stored line has the key 9, and the result must have it too, so that the merge changes
  // this line and does not add another.
  const bills = { loaded: [COAT], mine: [{ ...COAT, ...own }], stored: [{ ...COAT, pk: 9, ...theirs }] };
  expect(merge(bills)).toMatchObject([{ pk: 9, ...expected }]);
});

test('what was delivered of a line stays delivered, and a removed line comes back as a new one', () => {
  // Two of the five pieces are delivered, as three are left. The user's six minus these two leave
  // four, although his own line still says six.
  const delivered = { ...COAT, num: 5, restNum: 3 };
  const mine = [{ ...COAT, num: 6, restNum: 6, pk: 1 }];
  const [line] = merge({ loaded: [{ ...COAT, num: 5, restNum: 5 }], mine, stored: [delivered] });
  expect(line).toMatchObject({ num: 6, restNum: 4 });
  // The stored bill no longer has the line, but the user has changed it from 5 to 6, so it comes
  // back. All six are open again, and the key is gone because it belonged to the removed line.
  const [back] = merge({ loaded: [delivered], mine, stored: [] });
  expect(back).toMatchObject({ num: 6, restNum: 6 });
  expect(back).not.toHaveProperty('pk');
});

test('two people who scan hold different pieces', () => {
  // Keeps the count equal to the number of codes, as the merged line must too.
  const scanned = (...codes: string[]) => ({ ...COAT, num: codes.length, uniCodes: codes.join() });
  const bills = {
    loaded: [scanned('A', 'B')],
    mine: [scanned('A', 'B', 'C')],
    stored: [scanned('B', 'D')],
  };
  // The colleague has taken out A and added D, the user has added C. Both changes hold, so three
  // pieces are left.
  expect(shown(merge(bills), ['num', 'uniCodes'])).toEqual(['1 3 B,C,D']);
  // Where each piece has a line, so have the merged ones.
  const pieces = {
    loaded: [scanned('A')],
    mine: [scanned('A'), scanned('C')],
    stored: [scanned('A'), scanned('D')],
  };
  // `joinsCodes` is false here, so C and D stay lines of their own instead of joining A.
  expect(shown(merge(pieces, false), ['num', 'uniCodes'])).toEqual(['1 1 A', '1 1 C', '1 1 D']);
});

describe('a discount of the whole bill', () => {
  // Changes only the real price; `total` stays as it was given, which is why `own` below brings
  // its 90 along.
  const discounted = (line: Lines[0], discount: number) => ({
    ...line,
    discount,
    realprice: Number(line!.price) * discount,
  });
  const half = { prices: 'Ann', discount: 0.5 };
  const none = { prices: 'Ann', discount: 1 };

  test('also applies to the goods of the other side, but not to lines with a discount of their own', () => {
    const own = discounted({ sku: '3_1_1', price: 100, total: 90 }, 0.9);
    const merged = mergeGoods(
      {
        loaded: state([COAT, own], none),
        mine: state([discounted(COAT, 0.5), own], half),
        stored: state([{ ...COAT, num: 3 }, own, SHIRT], none),
      },
      half,
      { rounding: startRounding(2), joinsCodes: false },
    );
    // The colleague's three coats get the user's half price, 3 times 50, and the shirt he added
    // falls from 20 to 10. The line with its own 0.9 stays at 90.
    expect(shown(merged, ['num', 'realprice', 'total'])).toEqual(['1 3 50 150', '3 1 90 90', '2 1 10 10']);
  });

  test('never changes other charges', () => {
    const freight = { sku: '901_0_0', flag: '2', price: 5, total: 5 };
    const merged = mergeGoods(
      {
        loaded: state([COAT], none),
        mine: state([discounted(COAT, 0.5)], half),
        stored: state([COAT, freight], none),
      },
      half,
      { rounding: startRounding(2), joinsCodes: false },
    );
    // The freight comes from the stored side and keeps its 5, while the coat beside it is halved.
    expect(shown(merged, ['realprice'])).toEqual(['1 50', '901 5']);
  });
});

test('goods that were added for another customer wait for their price', () => {
  const bob = { prices: 'Bob', discount: 0 };
  // The coat has the price that the user got for Bob. The shirt was added at Ann's price, so it
  // keeps 20 for now and is marked by `loadLastPriceFlag` false.
  const merged = mergeGoods(
    {
      loaded: state([COAT, { sku: '3_1_1' }]),
      mine: state(
        [
          { ...COAT, price: 80, realprice: 80 },
          { sku: '3_1_1', price: 8 },
        ],
        bob,
      ),
      stored: state([COAT, SHIRT]),
    },
    bob,
    { rounding: startRounding(2), joinsCodes: false },
  );
  // The new price of the removed line is the customer's, and no change of the line.
  expect(shown(merged, ['price', 'loadLastPriceFlag'])).toEqual(['1 80 ', '2 20 false']);
});
