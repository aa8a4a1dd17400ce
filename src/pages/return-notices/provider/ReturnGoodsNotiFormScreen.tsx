/*
 * Connects the parts of the page for a notice to a provider: withLocalStore supplies the form
 * store, the hook makes a configuration from it and the route's parameters, and BillFormFrame
 * draws that.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { FactoryReturnNotiFormStore } from './FactoryReturnNotiFormStore';
import { useFactoryReturnNotiForm } from './useFactoryReturnNotiForm';

/**
 * The hook reads the store during this render, so the observer also updates buttons and locks when
 * the notice changes.
 */
const ReturnGoodsNotiForm = observer(function ReturnGoodsNotiForm({
  route,
}: ScreenProps<'ReturnGoodsNotiForm'>) {
  const store = useLocalStore<FactoryReturnNotiFormStore>();
  return <BillFormFrame store={store} config={useFactoryReturnNotiForm(store, route.params)} />;
});

export const ReturnGoodsNotiFormScreen = withLocalStore(ReturnGoodsNotiForm, FactoryReturnNotiFormStore);
