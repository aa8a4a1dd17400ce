/*
 * Shows the form that delivers a sales order as a sales bill. It hands the store and a
 * configuration, made for the order id in the route, to the shared bill form.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleBillByOrderFormStore } from './SaleBillByOrderFormStore';
import { useSaleByOrderForm } from './useSaleByOrderForm';

/**
 * The observer also tracks the store values that the hook reads during rendering, so the
 * configuration is renewed when they change.
 */
const SaleBillByOrderForm = observer(function SaleBillByOrderForm({
  route,
}: ScreenProps<'SaleBillByOrderForm'>) {
  const store = useLocalStore<SaleBillByOrderFormStore>();
  return <BillFormFrame store={store} config={useSaleByOrderForm(store, route.params.id)} />;
});

export const SaleBillByOrderFormScreen = withLocalStore(SaleBillByOrderForm, SaleBillByOrderFormStore);
