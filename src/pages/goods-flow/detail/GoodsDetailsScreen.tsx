/*
 * Shows one style on a page of up to two tabs, its details and its statistics, limited by the
 * user's rights and by showTab. The store works out the offered tabs, and the header button and
 * both contents depend on its answer. It also carries the provider, dwItem, over to the
 * statistics.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { withBaseComponent } from '@client/vek-component/page-modal/withBaseComponent';
import { autorun } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import { TabsViewPage } from '@/components/tabs-view-page/TabsViewPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { GoodsStatisticsContent } from '../statistics/GoodsStatisticsContent';
import { GoodsBaseDetailScreen } from './GoodsBaseDetailScreen';
import { GoodsDetailsStatisticStore } from './GoodsDetailsStatisticStore';

const GoodsDetails = observer(function GoodsDetails({
  navigation,
  route: { params },
}: ScreenProps<'GoodsDetails'>) {
  const { t } = useTranslation();
  const store = useLocalStore<GoodsDetailsStatisticStore>();
  const { id, showTab, initPage, enableStateChangeHandler } = params;
  const mayEdit = store.permissionSvc.hasPermission(permissionMap.goodsManage.edit.id);
  // An autorun, because the rights may arrive after the page has opened.
  useLayoutEffect(() => autorun(() => store.offerTabs(showTab)), [store, showTab]);
  // Set while rendering and not reset here, so the statistics mount on the first visit to their
  // tab and keep their state when the user turns back to the details. The flag isn't observable.
  // That is enough because the render that sees the new active index also reads the flag further
  // down.
  if (store.activeItemIndex === store.indexOfTab('statistic')) store.hasInStatistical = true;

  const edit = () => navigation.navigate('GoodsForm', { id, enableStateChangeHandler });

  // Both contents are keyed by the style's id, so a new id on the same route remounts them instead
  // of leaving the earlier style's state on show.
  return (
    <TabsViewPage
      store={store}
      swipeable={false}
      activeIndex={store.indexOfTab(initPage?.topTab ?? 'detail')}
      rightItem={
        store.hasTab('detail') && mayEdit && <HeaderIcon name="edit" label={t('edit')} onPress={edit} />
      }
    >
      {store.hasTab('detail') && <GoodsBaseDetailScreen key={id} params={params} parentStore={store} />}
      {store.hasTab('statistic') && (
        <View style={{ flex: 1 }}>
          {store.hasInStatistical && (
            <GoodsStatisticsContent
              key={id}
              id={id}
              initialTab={initPage?.statisticTab}
              dwItem={store.dwItem}
            />
          )}
        </View>
      )}
    </TabsViewPage>
  );
});

/** A style's page, with the tabs that the user may see. */
export const GoodsDetailsScreen = withBaseComponent(withLocalStore(GoodsDetails, GoodsDetailsStatisticStore));
