/*
 * Joins the shared form frame to the store of a purchase order and to the configuration made from
 * the route's parameters.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';
import { usePurchaseOrderForm } from './usePurchaseOrderForm';

/**
 * observer renders the form again when observable values that it read while rendering change.
 */
const PurchaseOrderBillForm = observer(function PurchaseOrderBillForm({
  route,
}: ScreenProps<'PurchaseOrderBillForm'>) {
  const store = useLocalStore<PurchaseOrderBillFormStore>();
  return <BillFormFrame store={store} config={usePurchaseOrderForm(store, route.params)} />;
});

export const PurchaseOrderBillFormScreen = withLocalStore(PurchaseOrderBillForm, PurchaseOrderBillFormStore);
