import { decimalMath } from './decimalMath';
import { numberOf } from './numberOf';

/** The exact sum of a field. What is no number counts 0. */
export const sumField = <Row>(rows: readonly Row[], field: keyof Row): number =>
  decimalMath.plus(0, ...rows.map((row) => numberOf(row[field])));
