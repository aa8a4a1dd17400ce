/*
 * Draws a customer's portrait: key figures on top, then the monthly trend, then the preferred
 * categories. On mount it gives its store the id and starts both loads. The key figures take
 * another way: they come in as `basicData` and go to the store each time that prop changes, so
 * they can fill up in steps.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { ChartBlock } from '@/components/charts/ChartBlock';
import { RankedBars } from '@/components/charts/RankedBars';
import { ShopTredencyChart } from '@/components/charts/ShopTredencyChart';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { CustomerProfileStore } from './CustomerProfileStore';
import type { PortraitFigures } from './CustomerStatisticsStore';

interface CustomerProfileProps {
  /** Read once, on mount. */
  dwid: string;
  basicData?: PortraitFigures;
  /** The chart's width. It fills the view by default. */
  width?: number;
}

const CustomerProfile = observer(function CustomerProfile({ dwid, basicData, width }: CustomerProfileProps) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerProfileStore>();
  // `useState` keeps the first `dwid`, so a later value of the prop neither changes the id nor
  // loads again. Another customer needs a fresh mount.
  const [id] = useState(dwid);

  // The short arrow form works because `setBasicData` returns nothing; React would take a returned
  // function as the clean-up.
  useEffect(() => store.setBasicData(basicData), [store, basicData]);
  useEffect(() => {
    // The id must be set first, because both loads read it as soon as they are called. They run
    // side by side and catch their own errors, so nothing is left to handle behind `void`.
    store.setID(id);
    void store.loadConsumeTredencyData();
    void store.loadClassPreferenceData();
  }, [store, id]);

  // The category list starts out empty, so `EmptyView` also shows while the categories are still
  // loading.
  return (
    <ScrollView contentContainerStyle={styles.blocks}>
      <FigureBand
        columns={3}
        figures={store.basicItems.map(({ title, value, alertMsg }) => ({
          label: title,
          value,
          explanation: alertMsg,
        }))}
      />
      <ShopTredencyChart
        data={store.consumeTredencyData}
        tabs={store.consumeTredencyTabs}
        width={width}
        onTabPress={(kind) => store.setConsumeTredencyTabType(kind)}
      />
      <ChartBlock title={t('CategoryPreferences')} subTitle={t('numUnit')}>
        {store.classPreferenceItems.length ? (
          <RankedBars items={store.classPreferenceItems} />
        ) : (
          <EmptyView />
        )}
      </ChartBlock>
    </ScrollView>
  );
});

export const CustomerProfileView = withLocalStore(CustomerProfile, CustomerProfileStore);

const styles = StyleSheet.create({ blocks: { gap: 8, paddingVertical: 8 } });
