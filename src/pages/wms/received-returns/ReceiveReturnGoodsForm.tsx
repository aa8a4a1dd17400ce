/*
 * Connects the receiving form to a store of its own and leaves the drawing to the shared bill
 * frame. The business parameters enter the store in a layout effect, and the form hook then works
 * with that store and the route's parameters.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import { type ReturnFormParams, useReturnBizParams } from './flowRoutes';
import { ReceiveReturnGoodsFormStore } from './ReceiveReturnGoodsFormStore';
import { useReceiveReturnGoodsForm } from './useReceiveReturnGoodsForm';

/**
 * An observer, so it renders again when store values that it reads change.
 */
const Form = observer(function ReceiveReturnGoodsForm({ route }: { route: { params: ReturnFormParams } }) {
  const store = useLocalStore<ReceiveReturnGoodsFormStore>();
  const bizParams = useReturnBizParams();
  // Before the effect that opens the order, whose items depend on them.
  useLayoutEffect(() => store.setParams(bizParams), [store, bizParams]);
  return <BillFormFrame store={store} config={useReceiveReturnGoodsForm(store, route.params)} />;
});

/**
 * The wrapper provides the store that `useLocalStore` finds above, so the inner form can't be used
 * without it.
 */
export const ReceiveReturnGoodsForm = withLocalStore(Form, ReceiveReturnGoodsFormStore);
