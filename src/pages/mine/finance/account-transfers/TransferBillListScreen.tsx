import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TransferBillListStore } from './TransferBillListStore';

/** The transfers between settlement accounts. */
function TransferBillList({ navigation }: ScreenProps<'TransferBillList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<TransferBillListStore>();
  const load = useListLoad(store);
  useEvent(EventBus, EventTypes.TransferBillChanged, () => void load(true));
  return (
    <BillListPage
      title={t('accountTransfer')}
      store={store}
      disabledText={t('voided')}
      onOpen={({ id: pk }) => navigation.navigate('TransferBillAdd', { pk })}
      onAdd={() => navigation.navigate('TransferBillEdit')}
    />
  );
}

export const TransferBillListScreen = withLocalStore(TransferBillList, TransferBillListStore);
