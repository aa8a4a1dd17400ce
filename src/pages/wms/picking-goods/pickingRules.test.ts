/*
 * Checks the pure rules of the picking pages without a store or a service: the progress figure,
 * the question asked before picking ends, and the folding of rows under their style.
 */
import { i18n } from '@client/base/i18n/i18n';
import { calcPickingProgress } from './calcPickingProgress';
import { buildConfirmFinishMessage } from './confirmFinish';
import { groupDetailsByStyle } from './groupDetailsByStyle';
import type { RowToPick } from './PickingNoLocStore';

test.each([
  [1, 3, 33.33],
  [2, 3, 66.67],
  [5, 4, 100],
  [0, 0, 0],
  [undefined, undefined, 0],
])('%s of %s picked is %s percent', (picked, total, expected) => {
  expect(calcPickingProgress(picked, total)).toBe(expected);
});

const rowOf = (detId: string, styleid: string, more: Partial<RowToPick> = {}) =>
  ({
    detId,
    styleid,
    styleCode: `S${styleid}`,
    color: 'Red',
    size: 'M',
    planNum: 2,
    invNum: 5,
    ...more,
  }) as RowToPick;

test('the question before the end names ten incomplete rows at most', () => {
  // Twelve rows exceed the limit of ten: ten are named, while the heading still counts all 12.
  // With no unfilled rows, or with row confirmation off, the plain question is asked.
  const rows = Array.from({ length: 12 }, (_, index) => rowOf(`${index}`, '1'));
  const question = (rowConfirmEnabled: boolean, unfilledRows: RowToPick[]) =>
    buildConfirmFinishMessage({ rowConfirmEnabled, unfilledRows }, i18n.t);
  expect(question(true, rows).match(/0 of 2 picked/g)).toHaveLength(10);
  expect(question(true, rows)).toContain('12 incomplete lines');
  expect([question(true, []), question(false, rows)]).toEqual(Array(2).fill(i18n.t('confirmFinishPicking')));
});

test('rows are folded under their style', () => {
  const rows = [
    rowOf('1', 'a', { locatNames: 'A-01', __pickedNum: 1 }),
    rowOf('2', 'b'),
    rowOf('3', 'a', { locatNames: 'A-01' }),
  ];
  // Style "a" is in the set, so its rows 1 and 3 follow its header although row 2 lies between
  // them; "b" shows its header alone. The sums for "a" are 2 + 2 planned, 1 + nothing picked and 5
  // + 5 in stock, and the shared location is named once.
  const list = groupDetailsByStyle(rows, new Set(['a']), true);
  expect(list.map(({ key }) => key)).toEqual(['spu_a', 'sku_1', 'sku_3', 'spu_b']);
  expect(list[0]).toMatchObject({ planNumSum: 4, pickedNumSum: 1, invNumSum: 10, locatNames: 'A-01' });
});
