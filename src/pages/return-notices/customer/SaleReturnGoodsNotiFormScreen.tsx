import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleReturnNotiFormStore } from './SaleReturnNotiFormStore';
import { useSaleReturnNotiForm } from './useSaleReturnNotiForm';

const SaleReturnGoodsNotiForm = observer(function SaleReturnGoodsNotiForm({
  route,
}: ScreenProps<'SaleReturnGoodsNotiForm'>) {
  const store = useLocalStore<SaleReturnNotiFormStore>();
  return <BillFormFrame store={store} config={useSaleReturnNotiForm(store, route.params)} />;
});

export const SaleReturnGoodsNotiFormScreen = withLocalStore(SaleReturnGoodsNotiForm, SaleReturnNotiFormStore);
