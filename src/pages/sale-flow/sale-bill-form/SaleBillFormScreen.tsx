import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SaleBillFormStore } from './SaleBillFormStore';
import { useSaleBillForm } from './useSaleBillForm';

const SaleBillForm = observer(function SaleBillForm({ route }: ScreenProps<'SaleBillForm'>) {
  const store = useLocalStore<SaleBillFormStore>();
  const { config } = useSaleBillForm(store, route.params);
  return <BillFormFrame store={store} config={config} />;
});

export const SaleBillFormScreen = withLocalStore(SaleBillForm, SaleBillFormStore);
