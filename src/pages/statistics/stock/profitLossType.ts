import type { FilterParams, FilterRow } from '@/components/list-filter/filterRow';
import { choiceRow, option } from '@/components/list-filter/rowMakers';

/** All lines, surpluses, shortages, and lines without a difference. */
export const PROFIT_LOSS_TYPES = ['', '1', '2', '3'] as const;
type ProfitLossType = (typeof PROFIT_LOSS_TYPES)[number];

export const PROFIT_LOSS_TYPE_KEY = 'profitLossType';

/** An unknown value means all lines. */
export const normalizeProfitLossType = (value: unknown): ProfitLossType =>
  PROFIT_LOSS_TYPES.find((type) => type === value) ?? '';

/** The filter by type. `options` are the titles of `PROFIT_LOSS_TYPES`. */
export function buildProfitLossFilterRow(
  value: unknown,
  { title, options }: { title: string; options: readonly string[] },
): FilterRow {
  const chosen = normalizeProfitLossType(value);
  return choiceRow(
    PROFIT_LOSS_TYPE_KEY,
    title,
    ...PROFIT_LOSS_TYPES.map((type, index) => option(options[index] ?? '', type, type === chosen)),
  );
}

/** The filters as the service knows them, which has a parameter of its own for lines without a difference. */
export function mapProfitLossParam<Params extends object>(
  params: Params & { [PROFIT_LOSS_TYPE_KEY]?: unknown },
): FilterParams {
  const { [PROFIT_LOSS_TYPE_KEY]: value, ...others } = params;
  const type = normalizeProfitLossType(value);
  if (!type) return others as FilterParams;
  return { ...(others as FilterParams), ...(type === '3' ? { numZero: '0' } : { proAndLoss: type }) };
}
