/*
 * Shows the form on which the goods of a bill are counted. The page gets a store of its own, and
 * the hook turns it and the route's params into the configuration of the frame.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { CheckGoodsFormStore } from './CheckGoodsFormStore';
import { useCheckGoodsForm } from './useCheckGoodsForm';

const CheckGoodsForm = observer(function CheckGoodsForm({ route }: ScreenProps<'CheckGoodsForm'>) {
  const store = useLocalStore<CheckGoodsFormStore>();
  return <BillFormFrame store={store} config={useCheckGoodsForm(store, route.params)} />;
});

export const CheckGoodsFormScreen = withLocalStore(CheckGoodsForm, CheckGoodsFormStore);
