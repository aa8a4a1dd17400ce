/*
 * Joins the common bill form frame to the transfer's own store and config; since the hook runs
 * inside the `observer` component, a change to any store value it reads while rendering draws the
 * page again.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TransferInFormStore } from './TransferInFormStore';
import { useTransferInForm } from './useTransferInForm';

const TransferInForm = observer(function TransferInForm({ route }: ScreenProps<'TransferInForm'>) {
  const store = useLocalStore<TransferInFormStore>();
  return <BillFormFrame store={store} config={useTransferInForm(store, route.params)} />;
});

export const TransferInFormScreen = withLocalStore(TransferInForm, TransferInFormStore);
