import { withLocalStore } from '@client/base/container/storeContainer';
import { EventTypes } from '@client/base/events/EventTypes';
import { PrintType } from '@client/contract/printTypes';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { PurchasePendingBillListStore } from './PurchasePendingBillListStore';

export const PurchasePendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'PurchasePendingBillList'>) => (
    <PendingBillList
      params={route.params}
      form="PurchaseBillForm"
      printType={PrintType.Purchase}
      changeEvent={EventTypes.PurchaseBillDidChangedEvent}
    />
  ),
  PurchasePendingBillListStore,
);
