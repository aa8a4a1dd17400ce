import { decimalMath } from '@client/base/math/decimalMath';

export interface PieSlice {
  name: string;
  sum: number;
  color: string;
}

/** Six colours for the largest slices, then a grey for the rest. */
export const PIE_COLORS = [
  '#FF5500',
  '#4F71F2',
  '#F7B500',
  '#1BA784',
  '#9B59D0',
  '#2BB3D9',
  '#B0B4BC',
] as const;

/** Sums by name, largest first. What exceeds `colors` less one becomes a last slice named `otherName`. */
export function largestSlices(
  rows: readonly { name: string; sum: string | number }[],
  otherName: string,
  colors: readonly string[] = PIE_COLORS,
): PieSlice[] {
  const sums = new Map<string, number>();
  for (const { name, sum } of rows) sums.set(name, decimalMath.plus(sums.get(name), sum));
  const sorted = [...sums].sort(([, a], [, b]) => b - a);
  const rest = sorted.splice(colors.length - 1);
  if (rest.length) sorted.push([otherName, decimalMath.plus(0, ...rest.map(([, sum]) => sum))]);
  return sorted.map(([name, sum], index) => ({ name, sum, color: colors[index]! }));
}

/** Round values for a chart's y axis, lowest first. They cover 0 and all `values`. */
export function axisTicks(values: readonly number[], sections = 4): number[] {
  const [low, high] = [Math.min(0, ...values), Math.max(0, ...values)];
  const least = Math.max((high - low) / sections, values.every(Number.isInteger) ? 1 : 0.01);
  const unit = 10 ** Math.floor(Math.log10(least));
  const step = decimalMath.times([1, 2, 5].find((factor) => factor * unit >= least) ?? 10, unit);
  const first = Math.floor(low / step);
  const count = Math.max(Math.ceil(high / step) - first, 1) + 1;
  return Array.from({ length: count }, (_, index) => decimalMath.round((first + index) * step, 2) + 0);
}

const LETTER_WIDTH = 6.6;

/** The width that a chart needs for the longest of these labels. */
export const labelWidth = (labels: readonly string[]) =>
  Math.max(1, ...labels.map(({ length }) => length)) * LETTER_WIDTH + 4;
