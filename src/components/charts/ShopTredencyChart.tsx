import { useTranslation } from '@client/base/i18n/localization';
import { ChartBlock, type ChartTab } from './ChartBlock';
import { TrendChart, type TrendPoint } from './TrendChart';

export interface TrendSeries {
  unit: string;
  items: readonly TrendPoint[];
}

interface ShopTredencyChartProps<Key extends string> {
  /** Nothing is shown without it. */
  data?: TrendSeries;
  tabs: readonly ChartTab<Key>[];
  onTabPress(key: Key): void;
  width?: number;
}

/** A customer's monthly spending, with the choice of its measure. */
export function ShopTredencyChart<Key extends string>({ data, width, ...tabs }: ShopTredencyChartProps<Key>) {
  const { t } = useTranslation();
  if (!data) return null;
  return (
    <ChartBlock {...tabs} title={t('_customer.consumptionTrends')} subTitle={data.unit}>
      <TrendChart points={data.items} width={width} />
    </ChartBlock>
  );
}
