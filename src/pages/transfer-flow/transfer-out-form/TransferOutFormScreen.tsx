/*
 * Joins the transfer form's store to the shared bill frame: the hook turns the store and route
 * parameters into a config. It runs inside an observer, so changes to observables read there
 * render the page again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TransferOutFormStore } from './TransferOutFormStore';
import { useTransferOutForm } from './useTransferOutForm';

const TransferOutForm = observer(function TransferOutForm({ route }: ScreenProps<'TransferOutForm'>) {
  const store = useLocalStore<TransferOutFormStore>();
  return <BillFormFrame store={store} config={useTransferOutForm(store, route.params)} />;
});

export const TransferOutFormScreen = withLocalStore(TransferOutForm, TransferOutFormStore);
