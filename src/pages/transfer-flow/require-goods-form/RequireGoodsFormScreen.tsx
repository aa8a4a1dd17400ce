import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { RequireGoodsFormStore } from './RequireGoodsFormStore';
import { useRequireGoodsForm } from './useRequireGoodsForm';

const RequireGoodsForm = observer(function RequireGoodsForm({ route }: ScreenProps<'RequireGoodsForm'>) {
  const store = useLocalStore<RequireGoodsFormStore>();
  return <BillFormFrame store={store} config={useRequireGoodsForm(store, route.params)} />;
});

export const RequireGoodsFormScreen = withLocalStore(RequireGoodsForm, RequireGoodsFormStore);
