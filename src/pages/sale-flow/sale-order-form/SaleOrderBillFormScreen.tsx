/*
 * Binds the sale order form to the shared bill frame. The wrapper provides the store, the inner
 * component reads it with `useLocalStore`, and the hook turns store and route parameters into the
 * config that the frame draws.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleOrderBillFormStore } from './SaleOrderBillFormStore';
import { useSaleOrderForm } from './useSaleOrderForm';

const SaleOrderBillForm = observer(function SaleOrderBillForm({ route }: ScreenProps<'SaleOrderBillForm'>) {
  const store = useLocalStore<SaleOrderBillFormStore>();
  return <BillFormFrame store={store} config={useSaleOrderForm(store, route.params)} />;
});

export const SaleOrderBillFormScreen = withLocalStore(SaleOrderBillForm, SaleOrderBillFormStore);
