/*
 * Turns rows of sales into coloured pie slices with rounded sums and percentages. Amounts are
 * added with `decimalMath`, and rounding waits until the end.
 */
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { PIE_COLORS, type PieSlice } from '@/components/charts/chartData';

/** Sums `measure` per `key`, largest first. What exceeds the colours becomes a last slice. */
export function salePie(
  rows: readonly { key: string; name: string; measure: string }[],
  colors: readonly string[] = PIE_COLORS,
): (PieSlice & { percent: string })[] {
  const sums = new Map<string, { name: string; sum: number }>();
  for (const { key, name, measure } of rows) {
    const known = sums.get(key);
    sums.set(key, { name: known?.name ?? name, sum: decimalMath.plus(known?.sum ?? 0, measure) });
  }
  const sumOf = (slices: { sum: number }[]) => decimalMath.plus(0, ...slices.map(({ sum }) => sum));
  const slices = [...sums.values()].sort((a, b) => b.sum - a.sum);
  const total = sumOf(slices);
  // With three colours, the sums 5, 3, 1, 1 keep 5 and 3, and the rest becomes a slice of 2. As
  // many slices as colours stay untouched.
  if (slices.length > colors.length) {
    const rest = slices.splice(colors.length - 1);
    slices.push({ name: i18n.t('other'), sum: sumOf(rest) });
  }
  // A total of 0 short-circuits to '0%', which avoids a division by zero.
  return slices.map(({ name, sum }, index) => ({
    name,
    sum: decimalMath.round(sum, 2),
    color: colors[index]!,
    percent: `${total && decimalMath.round(decimalMath.divide(decimalMath.times(sum, 100), total))}%`,
  }));
}
