/*
 * Connects the waybill store to the navigation: the route's params go into the store, and the
 * store's active tab decides which form is shown. With type "fillCode" the tab bar is left out and
 * no order is prefilled, so only the number form is reachable. Everything else the user enters
 * goes through the store that withLocalStore is given at the end.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { AppMarketEventType } from '@/pages/web-view/AppMarketEventType';
import { FillNumberTab } from './FillNumberTab';
import { OrderTab } from './OrderTab';
import { LogisticsTab, SetLogisticsStore } from './SetLogisticsStore';

/** Orders a waybill for a bill, or registers the number of one that was ordered elsewhere. */
export const SetLogisticsScreen = withLocalStore(
  observer(function SetLogistics({ navigation, route: { params } }: ScreenProps<'SetLogistics'>) {
    const { t } = useTranslation();
    const store = useLocalStore<SetLogisticsStore>();
    const isNumberOnly = params.type === 'fillCode';

    // initRouteParam sets the tab before its first await, so that change still happens inside the
    // layout effect.
    useLayoutEffect(() => {
      if (isNumberOnly) void store.initRouteParam(params);
      else
        void runWithLoading(async () => {
          // This order matters: the prefill reads the customer's name and phone, which
          // initRouteParam adds to the route params.
          await store.initRouteParam(params);
          await store.getLastLogisticsInfo();
        });
    }, [store, params, isNumberOnly]);
    // Only the payer is read again, so addresses already filled in stay as they are.
    useEvent(EventBus, AppMarketEventType.consigneePayParamChange, () =>
      store.refreshLogisticsConfig().catch(alertHelper.alert),
    );

    return (
      <HeaderPage hasFoot titleItem={t(isNumberOnly ? 'enterWaybillNo' : '_logistics.title')}>
        {!isNumberOnly && (
          <TabsView
            items={store.tabItems}
            activeItemIndex={store.activeTabIndex}
            onTabItemClick={(index) => store.setActiveTabIndex(index)}
          />
        )}
        {store.activeTabIndex === LogisticsTab.order ? (
          <OrderTab navigation={navigation} />
        ) : (
          <FillNumberTab navigation={navigation} />
        )}
      </HeaderPage>
    );
  }),
  SetLogisticsStore,
);
