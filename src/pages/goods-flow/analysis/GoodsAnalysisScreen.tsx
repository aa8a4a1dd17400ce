/*
 * Shows the goods analysis with a period picker in the header, tabs for the dimension and the
 * table below. The store owns the period and the dimension. Both handlers first write to the store
 * and then load, because the request is built from what the store holds at that time.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { GoodsAnalysisStore } from './GoodsAnalysisStore';

const GoodsAnalysis = observer(function GoodsAnalysis() {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsAnalysisStore>();
  const load = useListLoad(store);
  // A missing start is shown as null and a missing end as today. The display can thus show an end
  // that the filter doesn't hold.
  const period = store.filterRowsMap.get('prodate');
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_goodsList.analysis')}
        rightItem={
          <DateDisplay
            showAll
            triggerStyle={styles.period}
            date={{ start: period?.start || null, end: period?.end || new Date() }}
            onConfirm={({ start, end }) => {
              // Without a start the end is stored as empty text too, so no end is kept on its own.
              store.changeFilterParam('prodate', {
                start: dateUtil.stringFromDate(start),
                end: start ? dateUtil.stringFromDate(end) : '',
              });
              load(true);
            }}
          />
        }
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <TabsView
          items={store.tabs.map((item) => ({ key: item.key, item }))}
          activeItemIndex={store.tabs.findIndex(({ key }) => key === store.dimension)}
          onTabItemClick={(_, { item }) => {
            // Changes the dimension without loading, hence the call after it. In the other order
            // the load would ask for the previous tab.
            store.setDimension(item.key);
            load(true);
          }}
        />
        <PageTableView store={store} />
      </PaneSafeAreaView>
    </View>
  );
});

export const GoodsAnalysisScreen = withLocalStore(GoodsAnalysis, GoodsAnalysisStore);

const styles = StyleSheet.create({ page: { flex: 1 }, period: { minHeight: 44 } });
