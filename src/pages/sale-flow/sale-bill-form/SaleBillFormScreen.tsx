import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { SearchGoods } from '@/billing/quick-order/SearchGoods';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleBillFormStore } from './SaleBillFormStore';
import { useSaleBillForm } from './useSaleBillForm';

const SaleBillForm = observer(function SaleBillForm({ route }: ScreenProps<'SaleBillForm'>) {
  const store = useLocalStore<SaleBillFormStore>();
  const { config, entry } = useSaleBillForm(store, route.params);
  const headerRight = !store.usertStore.isCheckAccount && (
    <SearchGoods onGotoSelectGoods={entry.gotoSelectMatDetail} />
  );
  return <BillFormFrame store={store} config={{ ...config, headerRight }} />;
});

export const SaleBillFormScreen = withLocalStore(SaleBillForm, SaleBillFormStore);
