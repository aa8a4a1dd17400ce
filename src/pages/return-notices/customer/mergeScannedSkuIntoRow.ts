import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import { getNumRound } from '@client/base/util/appUtils';
import type { BillLine } from '@/billing/lines/billLine';
import { takePrices } from '@/billing/lines/mergeLines';
import { lineAmount } from '@/billing/money/lineAmount';

const AMOUNT_DIGITS = 2;

const sum = (a: BillLine['num'] = 0, b: BillLine['num'] = 0) =>
  numberUtil.toFixed(decimalMath.plus(a, b), getNumRound());

/** The notice's line with a scanned line of the same goods added. A line of a saved notice keeps its price. */
export function mergeScannedSkuIntoRow(
  row: BillLine,
  scanned: BillLine,
  { hasId }: { hasId: boolean },
): BillLine {
  const merged: BillLine = {
    ...row,
    ...(!hasId && takePrices(scanned)),
    num: sum(row.num, scanned.num),
    recvnum: sum(row.recvnum, scanned.recvnum),
  };
  if (scanned.groupnum !== undefined) {
    merged.groupnum = sum(row.groupnum, scanned.groupnum);
    merged.numberOfGroup = scanned.numberOfGroup;
  }
  return { ...merged, total: lineAmount(merged, AMOUNT_DIGITS) };
}
