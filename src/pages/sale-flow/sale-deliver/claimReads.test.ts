/*
 * Checks how claimReads spreads reads over four owed lines. Claims and failures are flattened to
 * short strings, so each row of the table states its whole result, order included.
 */
import { claimReads } from './claimReads';

/**
 * Red has room for 3 + 4 + 1 = 8 pieces, so a read of 10 leaves 2 over. Blue is owed but full,
 * which sets 'overCount' apart from the 'notFind' of green.
 */
const lines = [
  { id: 'a', key: 'red', room: 3 },
  { id: 'b', key: 'blue', room: 0 },
  { id: 'c', key: 'red', room: 4 },
  { id: 'd', key: 'red', room: 1 },
];
const read = (key: string, count: number) => ({
  key,
  codes: Array.from({ length: count }, (_, index) => `${index}`),
});

test.each([
  ['one line', [read('red', 2)], 'a2', ''],
  ['every line with room', [read('red', 8)], 'a3 c4 d1', ''],
  ['more than all lines take', [read('red', 10)], 'a3 c4 d1', 'red overCount 2'],
  ['a full line, which stops the others', [read('red', 1), read('blue', 1)], '', 'blue overCount 1'],
  ['goods that nobody is owed', [read('red', 1), read('green', 2)], '', 'green notFind 2'],
])('a read for %s', (_, reads, expected, rest) => {
  const { claims, failed } = claimReads(lines, reads);
  expect(claims.map(({ id, num }) => id + num).join(' ')).toBe(expected);
  expect(failed.map((one) => [one.read.key, one.failType, one.num].join(' ')).join()).toBe(rest);
  // A code handed to two lines would make the set smaller than the sum of the claimed pieces.
  const codes = claims.flatMap((claim) => claim.codes);
  expect(new Set(codes).size).toBe(claims.reduce((sum, { num }) => sum + num, 0));
});
