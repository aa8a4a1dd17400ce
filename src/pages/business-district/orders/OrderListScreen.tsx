/*
 * Shows partner orders under three tabs and opens the detail page of a pressed row. The store
 * holds the list type, so the tab bar, the request and the opened page all follow one value. A
 * press on a tab changes that value and then reloads; a change to purchase bills reloads too.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { ListType, type PartnerOrderRow } from '@client/contract/partners';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { purchaseKind } from '@/billing/kinds/purchase';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { useReportNavigate, withReportSplit } from '@/components/split-view/reportSplit';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { OrderListStore } from './OrderListStore';

/**
 * The tab bar reports a press as an index into this list, so its order is both the order on the
 * screen and the key for the lookup.
 */
const tabs = [
  { listType: ListType.WAITING_DELIVERY, title: 'toBeDelivered' },
  { listType: ListType.WATING_STOCK_IN, title: 'toBeStocked' },
  { listType: ListType.HAS_STOCK_IN, title: 'stockedIn' },
] as const;

/** What the shop has ordered from its providers on the partner network, and what they have delivered. */
const OrderList = observer(function OrderList({ navigation }: ScreenProps<'PartnerOrderList'>) {
  const store = useLocalStore<OrderListStore>();
  const burySvc = useGlobalData(BuryingPointSvc);
  const { t } = useTranslation();
  const load = useListLoad(store);
  const open = useReportNavigate(navigation);
  const reload = () => void load(true);
  // A stocked-in delivery waits again once its purchase bill is disabled.
  useBillChanges(purchaseKind, reload);

  // The detail page receives the provider and the time of the row, so it has something to show
  // before its own request is answered.
  function openOrder({ pk, billNo, providerName, prodate }: PartnerOrderRow) {
    const { listType } = store;
    // The usage point is recorded for deliveries that wait to be stocked in, not for the other two
    // tabs.
    if (listType === ListType.WATING_STOCK_IN) burySvc.pointUMEvent('FCCustomerWaitThenIn');
    const showConent = { providerName, opTime: prodate };
    open('WaitingStoreDetail', { listType, id: pk, billNo, showConent }, pk);
  }

  return (
    <HeaderPage titleItem={store.title}>
      <TabsView
        items={tabs.map(({ listType, title }) => ({ key: listType, item: { title: t(title) } }))}
        activeItemIndex={tabs.findIndex(({ listType }) => listType === store.listType)}
        onTabItemClick={(index) => {
          // The type must be set before the reload, because the store reads it when it builds the
          // question. The other way round would load the former tab again.
          store.setListType(tabs[index]!.listType);
          reload();
        }}
      />
      <PageTableExtView store={store} onItemClick={({ originData }) => openOrder(originData)} />
    </HeaderPage>
  );
});

/**
 * `withLocalStore` provides the store that `useLocalStore` reads, so it has to wrap `OrderList`.
 */
export const OrderListScreen = withReportSplit(withLocalStore(OrderList, OrderListStore));
