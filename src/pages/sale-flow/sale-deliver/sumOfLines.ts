import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';

/** The exact sum of one quantity over owed lines. */
export const sumOfLines = <Field extends string>(
  lines: readonly Partial<Record<Field, unknown>>[],
  field: Field,
): number => decimalMath.plus(0, ...lines.map((line) => numberOf(line[field])));
