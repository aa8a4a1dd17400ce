import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseBatchBillFormStore } from './PurchaseBatchBillFormStore';
import { usePurchaseBatchForm } from './usePurchaseBatchForm';

type Props = ScreenProps<'PurchaseBatchBillForm'>;

const PurchaseBatchBillForm = observer(function PurchaseBatchBillForm({ route }: Props) {
  const store = useLocalStore<PurchaseBatchBillFormStore>();
  return <BillFormFrame store={store} config={usePurchaseBatchForm(store, route.params)} />;
});

const NewBatch = withLocalStore(PurchaseBatchBillForm, PurchaseBatchBillFormStore);

/** A saved bill has one provider, and charges and payments that a batch would drop: it opens in its own form. */
export function PurchaseBatchBillFormScreen(props: Props) {
  const { navigation, route } = props;
  const saved = route.params?.id && !route.params.isFromCopy ? route.params : undefined;
  useEffect(() => {
    if (saved) navigation.replace('PurchaseBillForm', saved);
  }, [navigation, saved]);
  return saved ? null : <NewBatch {...props} />;
}
