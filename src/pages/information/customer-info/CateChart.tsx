/*
 * Draws the customer's class rows as a donut chart with a random colour for each class.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useMemo } from 'react';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { PieChart } from '@/components/charts/PieChart';
import type { ClassRow } from './customerFigures';

/**
 * Short fractions need the padding: 0.5 is '0.8' in hex, which leaves '8' and becomes #800000.
 */
const randomColor = () => `#${Math.random().toString(16).slice(2, 8).padEnd(6, '0').toUpperCase()}`;

/** The classes that a customer buys most. Nothing is shown for a customer who bought nothing. */
export function CateChart({ rows }: { rows: readonly ClassRow[] }) {
  const { t } = useTranslation();
  // Memoised so that the colours stay the same until `rows` is another array. It must stay above
  // the early return, as hooks have to run on every render.
  const slices = useMemo(
    () => rows.map(({ className, salenum }) => ({ name: className, sum: salenum, color: randomColor() })),
    [rows],
  );
  if (!slices.some(({ sum }) => sum > 0)) return null;
  return (
    <ChartBlock title={t('CategoryPreferences')}>
      <PieChart slices={slices} donut />
    </ChartBlock>
  );
}
