/*
 * Builds a log text that survives odd input: parameters that cannot be serialised, such as a
 * cyclic object, or details that are no array become an N/A text instead of an exception.
 */
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { type BillLine } from '../lines/billLine';

interface LoggedParams {
  spus?: readonly { details?: readonly BillLine[] }[];
}

function jsonOf(value: object): string {
  try {
    return JSON.stringify(value);
  } catch (error) {
    return `N/A(序列化失败:${error instanceof Error ? error.message : error})`;
  }
}

/** The log line of a picking page's parameters, with the bill's lines reduced to their count and quantity. */
export function formatNavigateParamLog<Params extends LoggedParams>({
  spus = [],
  ...params
}: Params): string {
  // Checked before the total, because the default there replaces undefined only, and a null would
  // make map throw.
  const broken = spus.findIndex(({ details }) => !Array.isArray(details));
  const total =
    broken < 0
      ? decimalMath.plus(0, ...spus.flatMap(({ details = [] }) => details.map(({ num }) => numberOf(num))))
      : `N/A(spus[${broken}].details非数组)`;
  return `setupWithNavigateParam:${jsonOf(params)}, spusCount:${spus.length}, spusTotalNum:${total}`;
}
