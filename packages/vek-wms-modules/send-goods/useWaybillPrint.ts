import { useGlobalData } from '@client/base/container/storeContainer';
import type { Id } from '@client/contract/session';
import { usePersistentState } from '@client/vek-component/hooks/usePersistentState';
import { showLogisticsProviderSelect } from '../printing/showLogisticsProviderSelect';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import type { PrintNavigation } from '../printing/warehousePrinting';

/** Prints the waybill of a picking bill after the choice of a logistics company, which is kept for the next time. */
export function useWaybillPrint(navigation: PrintNavigation): (pickingBillId: Id) => void {
  const store = useGlobalData(VAVUzoStore);
  const [providerId, setProviderId] = usePersistentState('', 'sendGoodsLogisticsProvider');
  return (pickingBillId) =>
    showLogisticsProviderSelect({
      providerId,
      onChange: ({ id }) => {
        setProviderId(String(id));
        store.printLogisticOrder({ pickingBillIds: [pickingBillId], providerId: id, navigation });
      },
    });
}
