import { decimalMath } from '@client/base/math/decimalMath';
import { truncateUniCodes } from '@client/vek-component/counting/uniCodeUtil';
import { calcPickingProgress } from './calcPickingProgress';

/** A row that is picked, as far as both pages have the same fields. */
export interface PickedRow {
  styleid: string;
  colorid: string;
  sizeid: string;
  styleCode: string;
  styleName: string;
  color: string;
  size: string;
  planNum: number;
  /** What was picked. Until the row is confirmed, only this device knows it. */
  __pickedNum?: number;
  uniCode: string[];
}

export interface PickingTotals {
  planNum: number;
  actualNum: number;
  remainNum: number;
  /** In percent. */
  progress: number;
}

export const skuKeyOf = ({ styleid, colorid, sizeid }: Pick<PickedRow, 'styleid' | 'colorid' | 'sizeid'>) =>
  [styleid, colorid, sizeid].join('_');

export function totalsOf(rows: readonly PickedRow[]): PickingTotals {
  const sum = (numOf: (row: PickedRow) => number) =>
    rows.reduce((total, row) => decimalMath.plus(total, numOf(row)), 0);
  const planNum = sum((row) => row.planNum);
  const actualNum = sum(({ __pickedNum = 0 }) => __pickedNum);
  return {
    planNum,
    actualNum,
    remainNum: decimalMath.minus(planNum, actualNum),
    progress: calcPickingProgress(actualNum, planNum),
  };
}

/** Sets the picked quantity. Codes beyond it name pieces that are no longer picked. */
export function setPicked(row: PickedRow, num: number | undefined): void {
  row.__pickedNum = num;
  row.uniCode = truncateUniCodes(row.uniCode, num);
}

/** Keeps what was counted onto an open row before a reload. The plan may have become smaller. */
export function carryOver(
  row: PickedRow,
  before: Pick<PickedRow, '__pickedNum' | 'uniCode'> | undefined,
): void {
  if (before?.__pickedNum === undefined) return;
  row.uniCode = before.uniCode;
  setPicked(row, Math.min(before.__pickedNum, row.planNum));
}
