/*
 * Connects the receipt form of a purchase order to the general bill frame. `withLocalStore`
 * supplies the store that the component reads, the hook turns it and the order's id into a config,
 * and `observer` renders again when observed values change.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseBillByOrderFormStore } from './PurchaseBillByOrderFormStore';
import { usePurchaseByOrderForm } from './usePurchaseByOrderForm';

const PurchaseBillByOrderForm = observer(function PurchaseBillByOrderForm({
  route,
}: ScreenProps<'PurchaseBillByOrderForm'>) {
  const store = useLocalStore<PurchaseBillByOrderFormStore>();
  return <BillFormFrame store={store} config={usePurchaseByOrderForm(store, route.params.id)} />;
});

export const PurchaseBillByOrderFormScreen = withLocalStore(
  PurchaseBillByOrderForm,
  PurchaseBillByOrderFormStore,
);
