import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useOpenSaleBill } from '../customer-info/useOpenSaleBill';
import { CustomerSaleHistoryStore } from './CustomerSaleHistoryStore';

function CustomerSaleHistory({ route }: ScreenProps<'CustomerSaleHistory'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerSaleHistoryStore>();
  const load = useListLoad(store);
  const openSaleBill = useOpenSaleBill();
  store.routeParams = route.params ?? {};
  useEvent(DeviceEventEmitter, EventTypes.saleBillDidChangedSuccessEvent, () => load(true));
  return (
    <PageTableScreen
      title={t('_customerInfo.saleHistory')}
      store={store}
      onItemClick={({ originData }) => openSaleBill(originData.id)}
    />
  );
}

export const CustomerSaleHistoryScreen = withLocalStore(CustomerSaleHistory, CustomerSaleHistoryStore);
