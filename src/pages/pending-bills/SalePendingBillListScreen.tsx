import { withLocalStore } from '@client/base/container/storeContainer';
import { EventTypes } from '@client/base/events/EventTypes';
import { PrintType } from '@client/contract/printTypes';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PendingBillList } from './PendingBillList';
import { SalePendingBillListStore } from './SalePendingBillListStore';

export const SalePendingBillListScreen = withLocalStore(
  ({ route }: ScreenProps<'SalePendingBillList'>) => (
    <PendingBillList
      params={route.params}
      form="SaleBillForm"
      printType={PrintType.Sale}
      changeEvent={EventTypes.saleBillDidChangedSuccessEvent}
    />
  ),
  SalePendingBillListStore,
);
