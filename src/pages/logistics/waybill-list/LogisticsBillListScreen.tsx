import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { LogisticsBillListStore } from './LogisticsBillListStore';

export const LogisticsBillListScreen = withLocalStore(function LogisticsBillList({
  navigation,
}: ScreenProps<'LogisticsBillList'>) {
  const store = useLocalStore<LogisticsBillListStore>();
  const load = useListLoad(store);
  useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, () => void load(true));
  return (
    <PageTableScreen
      store={store}
      onItemClick={({ originData }) =>
        originData &&
        navigation.navigate('LogisticsBillDetail', { id: originData.id, dwid: originData.customerId })
      }
    />
  );
}, LogisticsBillListStore);
