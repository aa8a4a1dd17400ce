/*
 * Shows the list of sale orders by bill and marks an order as printed when the app reports a
 * print. The wrapper at the end supplies the store that the inner component reads.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import type { BillCenterTabProps } from '../BillCenterTab';
import { ByBillList } from '../by-bill/ByBillList';
import { BillCenterSaleOrderListStore } from './BillCenterSaleOrderListStore';

function SaleOrderList(props: BillCenterTabProps) {
  const store = useLocalStore<BillCenterSaleOrderListStore>();
  // The event may come without a payload, hence the optional `pk`.
  useEvent(DeviceEventEmitter, EventTypes.saleOrderBillDidPrintEvent, (change) =>
    store.markPrinted(change?.pk),
  );
  return <ByBillList {...props} />;
}

export const BillCenterSaleOrderByBillsView = withLocalStore(SaleOrderList, BillCenterSaleOrderListStore);
