/*
 * Shows incoming transfers on two tabs, those still waiting and those received, under one header
 * with an export menu. One local store holds both list stores and the active index. The tab bar
 * and the pages both write that index through setActiveIndex, and the export menu gets its props
 * from the active entry, so the three stay in step.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { TabPages } from '@client/vek-component/tabs/TabPages';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { transferInKind } from '@/billing/kinds/transferIn';
import { transferOutKind } from '@/billing/kinds/transferOut';
import { transferWaitingKind } from '@/billing/kinds/transferWaiting';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useBillRowActions } from '@/components/page-tableview/useBillRowActions';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { shareTransfer } from './shareTransfer';
import { TransferExportMenu } from './TransferExportMenu';
import { TransferInListsStore } from './TransferInListsStore';
import type { TransferPurchaseListStore } from './TransferPurchaseListStore';
import type { TransferUnPurchaseListStore } from './TransferUnPurchaseListStore';

function WaitingList({ store }: { store: TransferUnPurchaseListStore }) {
  const navigation = useNavigation();
  const load = useListLoad(store);
  // Passing true is how the tests of these stores ask for a load as well; here it follows a change
  // to a waiting transfer.
  useBillChanges(transferWaitingKind, () => load(true));
  return (
    <PageTableExtView
      store={store}
      onItemClick={({ originData: { id } }) =>
        navigation.navigate('TransferInForm', { id, billType: transferWaitingKind.type })
      }
      onSwipeItemClick={useBillRowActions({
        // A waiting row opens as transferWaitingKind but is shared as transferOutKind, so the two
        // types are not interchangeable here.
        share: (id) => shareTransfer(id, transferOutKind.type),
      })}
    />
  );
}

function ReceivedList({ store }: { store: TransferPurchaseListStore }) {
  const navigation = useNavigation();
  const load = useListLoad(store);
  // This is the kind on whose event disableBill emits after a transfer is voided.
  useBillChanges(transferInKind, () => load(true));
  return (
    <PageTableExtView
      store={store}
      onItemClick={({ originData: { id } }) =>
        navigation.navigate('TransferInForm', { id, billType: transferInKind.type })
      }
      onSwipeItemClick={useBillRowActions({
        list: store,
        disabledText: i18n.t('voided'),
        share: (id) => shareTransfer(id, transferInKind.type),
      })}
    />
  );
}

const Transfer = observer(function Transfer({ route }: ScreenProps<'TransferInList'>) {
  const store = useLocalStore<TransferInListsStore>();
  const { waiting, received, active, activeIndex } = store;
  // The parameters are undefined when the page is opened without them, hence the empty fallback.
  const { defaultValue } = route.params ?? {};
  // React runs layout effects before the passive effects of the same commit, those of child
  // components included. A load started from a passive effect therefore already finds the default
  // filter in place.
  useLayoutEffect(() => {
    // Only the waiting list takes the default filter; the received list keeps its own.
    if (defaultValue) waiting.defaultFilterUpdate(defaultValue);
  }, [waiting, defaultValue]);

  return (
    <HeaderPage
      titleItem={i18n.t('transferIn')}
      rightItem={<TransferExportMenu {...active} event="TransferINExportChangedSuccessEvent" />}
    >
      <Tabs
        data={[
          { key: 'waiting', title: waiting.title },
          { key: 'received', title: received.title },
        ]}
        onItemClick={(index) => store.setActiveIndex(index)}
      />
      <TabPages
        swipeable={false}
        animated={false}
        active={activeIndex}
        onChange={(index) => store.setActiveIndex(index)}
        pages={[
          <WaitingList key="waiting" store={waiting} />,
          <ReceivedList key="received" store={received} />,
        ]}
      />
    </HeaderPage>
  );
});

export const TransferScreen = withLocalStore(Transfer, TransferInListsStore);
