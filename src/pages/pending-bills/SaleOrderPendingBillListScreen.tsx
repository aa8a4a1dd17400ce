import { withLocalStore } from '@client/base/container/storeContainer';
import { EventTypes } from '@client/base/events/EventTypes';
import { PrintType } from '@client/contract/printTypes';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { SaleOrderPendingBillListStore } from './SaleOrderPendingBillListStore';

export const SaleOrderPendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'SaleOrderPendingBillList'>) => (
    <PendingBillList
      params={route.params}
      form="SaleOrderBillForm"
      printType={PrintType.SaleOrder}
      changeEvent={EventTypes.saleorderBillDidChangedSuccessEvent}
    />
  ),
  SaleOrderPendingBillListStore,
);
