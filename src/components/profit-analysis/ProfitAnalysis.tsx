/*
 * Loads the price figures of one style and shows them in a modal as up to three blocks: a band of
 * sale prices, a bar chart of the pieces sold at each price, and a trend line. The outer component
 * owns the request and the frame, while `content` picks what fills the frame: a retry view,
 * loading rows or the figures. Closing is left to the caller.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { hexToRGBA } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { Id } from '@client/contract/session';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { ScrollView, View } from 'react-native';
import { BarChart } from '@/components/charts/BarChart';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { TrendChart } from '@/components/charts/TrendChart';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { ProfitApi } from '@/core/api/ProfitApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useTheme } from '@/theme/useTheme';

export interface ProfitAnalysisProps {
  styleId: Id;
  onClose(): void;
}

/** A style's sale prices, how many pieces went at which price, and how the price developed. */
export function ProfitAnalysis({ styleId, onClose }: ProfitAnalysisProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const { dangerColor } = useTheme().colors;
  const api = useGlobalData(ProfitApi);
  const params = useGlobalData(BizParamsStore);
  const { value, error, reload } = useLoaded(() => api.fetchStylePriceInstrument({ jsonParam: { styleId } }));

  // The error is tested first, so it wins over loading rows and over any value that is there. Its
  // button calls `reload`, which comes from the same hook as the error.
  function content() {
    if (error) return <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={reload} />;
    if (!value) return <LoadingRows />;
    // An answer without data, or with undefined lists, counts as empty lists. The price band is
    // then left out and the empty view appears. The trend depends on `soldAt`, not on its own
    // length: without sales neither chart is shown, even if `trend` has points.
    const { salePrices = [], soldAt = [], trend = [] } = value.data ?? {};
    return (
      <ScrollView>
        {salePrices.length > 0 && (
          <ChartBlock title={t('_profit.salePrices')}>
            <FigureBand
              columns={3}
              figures={salePrices.map(({ name, price }) => ({ label: name, value: params.moneyText(price) }))}
            />
          </ChartBlock>
        )}
        {soldAt.length ? (
          <>
            <ChartBlock title={t('_profit.soldAt')}>
              <BarChart
                color={dangerColor}
                bars={soldAt.map(({ price, num }) => ({ x: price + t('currencyUnit'), y: Number(num) }))}
              />
            </ChartBlock>
            <ChartBlock title={t('_profit.trend')}>
              <TrendChart
                isFine
                color={hexToRGBA(dangerColor, 0.45)}
                points={trend.map(({ prodate, price }) => ({
                  x: dateUtil.stringFromDate(prodate, 'MM.DD'),
                  y: Number(price),
                }))}
              />
            </ChartBlock>
          </>
        ) : (
          <EmptyView />
        )}
      </ScrollView>
    );
  }
  // The sheet takes 80% of the window's height, such as 640 of 800, and follows when the window is
  // resized.
  return (
    <ModalWrap title={t('_profit.prices')} style={{ height: 0.8 * height }} onClose={onClose}>
      <View style={{ flex: 1 }}>{content()}</View>
    </ModalWrap>
  );
}
