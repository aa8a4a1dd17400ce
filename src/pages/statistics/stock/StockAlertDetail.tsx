/*
 * Shows how far the colours and sizes of one style are beyond a stock limit. Two exported screens
 * share one component and differ only in the alert type, which selects both the data requested and
 * the wording. The component loads the detail once for a style and then renders the summary
 * figures, the goods header and the table from that single answer.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { sumField } from '@client/base/math/sumField';
import { StockAlertType } from '@client/contract/messages';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { ScrollView, StyleSheet } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { InventoryApi } from '@/core/api/InventoryApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { seesAmounts, visibleAmount } from '@/core/params/visibleAmount';
import { alertNames } from './StockAlertStore';
import { TableMatHeaderView } from './TableMatHeaderView';

interface StockAlertDetailProps {
  route: { params: { styleid: string } };
}

/** The colours and sizes of a style that have left their stock limit on one side. */
function StockAlertDetail({ styleid, type }: { styleid: string; type: StockAlertType }) {
  const { t } = useTranslation();
  const api = useGlobalData(InventoryApi);
  const params = useGlobalData(BizParamsStore);
  const load = () => api.fetchStockAlertDetail({ jsonParam: { stockAlertType: type, styleid } });
  // The key holds only the style, which is enough because each screen passes a constant type.
  const { value, error, reload } = useLoaded(load, styleid);
  const distance = t(alertNames[type]);

  function content() {
    // Covers waiting and failure alike; the error, if there is one, and the retry go to
    // LoadStatus.
    if (!value?.data) return <LoadStatus error={error} onRetry={reload} />;
    const { goodsBaseInfo = {}, list = [], sum } = value.data;
    // Flattens the sizes of all colours into one list, needed only when the service sends no sums.
    // Two lines with a lessnum of 3 and 5 then give 8, while a sum of 0 from the service is kept,
    // since ?? replaces only null and undefined.
    const lines = list.flatMap(({ itemList = [] }) => itemList);
    const { price } = goodsBaseInfo;
    // True only if the user may see sales amounts and the price is missing; the header then leaves
    // the price out. A price of 0 counts as present.
    const lacksPrice = price === undefined && seesAmounts(params, 'sales');
    return (
      <ScrollView contentContainerStyle={styles.blocks}>
        <FigureBand
          figures={[
            { label: distance, value: sum?.lessnum ?? sumField(lines, 'lessnum') },
            { label: t('stock'), value: sum?.invnum ?? sumField(lines, 'invnum') },
          ]}
        />
        <TableMatHeaderView
          fileid={goodsBaseInfo.fileid}
          name={goodsBaseInfo.style_name}
          code={goodsBaseInfo.style_code}
          ext1={lacksPrice ? undefined : visibleAmount(params, 'sales', price)}
        />
        {list.length ? (
          <ColorSizeTable
            dataList={list.map(({ colorid, itemList }) => ({
              propdresColorName: colorid,
              children: itemList ?? [],
            }))}
            tabData={[
              { title: params.getColorName(), key: 'propdresColorName' },
              { title: params.getSizeName(), key: 'sizeid' },
              { title: distance, key: 'lessnum' },
              { title: t('stock'), key: 'invnum' },
            ]}
            keyFields="lessnum"
          />
        ) : (
          <EmptyView />
        )}
      </ScrollView>
    );
  }

  // The header is outside content, so the title shows during loading and after a failure, too.
  return <HeaderPage titleItem={t('someOneClear', { name: distance })}>{content()}</HeaderPage>;
}

export const StockInDetailScreen = ({ route }: StockAlertDetailProps) => (
  <StockAlertDetail styleid={route.params.styleid} type={StockAlertType.over} />
);

export const StockOutDetailScreen = ({ route }: StockAlertDetailProps) => (
  <StockAlertDetail styleid={route.params.styleid} type={StockAlertType.short} />
);

const styles = StyleSheet.create({ blocks: { gap: 8 } });
