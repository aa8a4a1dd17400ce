/*
 * Builds the two check screens from the same frame. Each takes its store from withLocalStore and
 * its settings from its own hook, which gets the route's parameters.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { DeliverBillVerifyStore } from './DeliverBillVerifyStore';
import { PickingBillCheckStore } from './PickingBillCheckStore';
import { useDeliverBillVerify } from './useDeliverBillVerify';
import { usePickingBillCheck } from './usePickingBillCheck';

/**
 * The observer also covers the hook, because the hook reads the store during this render.
 */
const PickingBillCheck = observer(function PickingBillCheck({ route }: ScreenProps<'VAVUzo_CheckGoodsForm'>) {
  const store = useLocalStore<PickingBillCheckStore>();
  return <BillFormFrame store={store} config={usePickingBillCheck(store, route.params)} />;
});

const DeliverBillVerify = observer(function DeliverBillVerify({
  route,
}: ScreenProps<'CheckGoodsOnLogisticForm'>) {
  const store = useLocalStore<DeliverBillVerifyStore>();
  return <BillFormFrame store={store} config={useDeliverBillVerify(store, route.params)} />;
});

/**
 * The component names its store type by hand in useLocalStore, so the class given here must be
 * that same one.
 */
export const PickingBillCheckScreen = withLocalStore(PickingBillCheck, PickingBillCheckStore);
export const DeliverBillVerifyScreen = withLocalStore(DeliverBillVerify, DeliverBillVerifyStore);
