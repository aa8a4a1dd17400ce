/*
 * Puts the receiving form on its page: the component runs inside a local `WaitPurchaseFormStore`,
 * observes it, and hands it to the shared bill frame together with the configuration that the hook
 * builds from the route's id.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useWaitPurchaseForm } from './useWaitPurchaseForm';
import { WaitPurchaseFormStore } from './WaitPurchaseFormStore';

const WaitPurchaseForm = observer(function WaitPurchaseForm({ route }: ScreenProps<'WaitPurchaseForm'>) {
  const store = useLocalStore<WaitPurchaseFormStore>();
  return <BillFormFrame store={store} config={useWaitPurchaseForm(store, route.params.id)} />;
});

export const WaitPurchaseFormScreen = withLocalStore(WaitPurchaseForm, WaitPurchaseFormStore);
