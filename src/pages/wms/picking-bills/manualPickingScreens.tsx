/*
 * Joins one shared form component to four store classes, which gives four screens. The differences
 * between the screens lie in the stores alone; the component only takes the local store and hands
 * it to the hook that builds the configuration.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ManualPickingParams } from './ManualPickingParams';
import type { ManualPickingStore } from './ManualPickingStore';
import { OtherStockOutPickingStore } from './OtherStockOutPickingStore';
import { ReceiveReturnFormStore } from './ReceiveReturnFormStore';
import { ReturnFactoryPickingStore } from './ReturnFactoryPickingStore';
import { TransferOutPickingStore } from './TransferOutPickingStore';
import { useManualPickingForm } from './useManualPickingForm';

/**
 * As an observer it renders again when store values read by the hook change, such as showsPayments
 * or confirmTitle.
 */
const ManualPickingForm = observer(function ManualPickingForm({
  route,
}: {
  route: { params?: ManualPickingParams };
}) {
  const store = useLocalStore<ManualPickingStore>();
  return <BillFormFrame store={store} config={useManualPickingForm(store, route.params)} />;
});

/**
 * The class given here decides which store useLocalStore returns inside the form.
 */
export const ReturnFactoryPickingScreen = withLocalStore(ManualPickingForm, ReturnFactoryPickingStore);
export const TransferOutPickingScreen = withLocalStore(ManualPickingForm, TransferOutPickingStore);
export const OtherStockOutPickingScreen = withLocalStore(ManualPickingForm, OtherStockOutPickingStore);
export const ReceiveReturnOrderFormScreen = withLocalStore(ManualPickingForm, ReceiveReturnFormStore);
