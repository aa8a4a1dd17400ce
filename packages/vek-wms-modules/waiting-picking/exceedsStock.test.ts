/*
 * Checks that quantities are added up per SKU and compared with the free stock, whether that is
 * given or derived from other fields.
 */
import { exceedsStock } from './exceedsStock';

const line = {
  styleId: '1',
  colorId: '1',
  color: '',
  sizeId: '1',
  size: '',
  planNum: 9,
  pickableNum: 9,
  invNum: 99,
};
/**
 * The default size puts two lines into one SKU: 1 + 1 against 1 free piece is too much.
 */
const chosen = (quantity: number, freeNum: number, sizeId = '1') => ({
  quantity,
  line: { ...line, sizeId, freeNum },
});
/**
 * Without ids the size name separates SKUs, so S and M each keep their own piece.
 */
const named = (freeNum: number, size: string) => ({
  quantity: 1,
  line: { ...line, colorId: undefined, sizeId: undefined, size, freeNum },
});
/**
 * Without freeNum, 2 pickable of 5 planned limits the line to 2. A fully pickable line uses
 * invNum: 2 + 2 exceeds 3 but not 4.
 */
const withoutFree = (quantity: number, planNum: number, pickableNum: number, invNum: number) => ({
  quantity,
  line: { ...line, planNum, pickableNum, invNum },
});

test.each([
  ['all that is free', [chosen(1, 1)], false],
  ['more than is free', [chosen(2, 1)], true],
  ['the last piece for two orders', [chosen(1, 1), chosen(1, 1)], true],
  ['enough for two orders', [chosen(2, 5), chosen(3, 5)], false],
  ['the last piece of each of two sizes', [chosen(1, 1), chosen(1, 1, '2')], false],
  ['the last piece of each of two sizes without ids', [named(1, 'S'), named(1, 'M')], false],
  ['the last piece of a size without an id for two orders', [named(1, 'S'), named(1, 'S')], true],
  ['more than the pickable part of a line, without the free stock', [withoutFree(3, 5, 2, 10)], true],
  ['the pickable part of a line, without the free stock', [withoutFree(2, 5, 2, 10)], false],
  ['more than the stock, without the free stock', [withoutFree(2, 2, 2, 3), withoutFree(2, 2, 2, 3)], true],
  [
    'all lines within the stock, without the free stock',
    [withoutFree(2, 2, 2, 4), withoutFree(2, 2, 2, 4)],
    false,
  ],
])('%s', (_, lines, isTooMuch) => {
  expect(exceedsStock(lines)).toBe(isTooMuch);
});
