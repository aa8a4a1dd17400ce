import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TransferOutByRequireFormStore } from './TransferOutByRequireFormStore';
import { useTransferOutByRequireForm } from './useTransferOutByRequireForm';

const TransferOutByRequireForm = observer(function TransferOutByRequireForm({
  route,
}: ScreenProps<'TransferOutFormByRequireGoods'>) {
  const store = useLocalStore<TransferOutByRequireFormStore>();
  return <BillFormFrame store={store} config={useTransferOutByRequireForm(store, route.params)} />;
});

export const TransferOutByRequireFormScreen = withLocalStore(
  TransferOutByRequireForm,
  TransferOutByRequireFormStore,
);
