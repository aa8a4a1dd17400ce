/*
 * Joins a stock count's store to the shared bill frame. withLocalStore provides the store, the
 * inner observer takes it up, and the hook turns it and the route params into the frame's config.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { fInventoryFormStore } from './fInventoryFormStore';
import { useInventoryForm } from './useInventoryForm';

const InventoryForm = observer(function InventoryForm({ route }: ScreenProps<'InventoryFormScreen'>) {
  const store = useLocalStore<fInventoryFormStore>();
  return <BillFormFrame store={store} config={useInventoryForm(store, route.params)} />;
});

export const InventoryFormScreen = withLocalStore(InventoryForm, fInventoryFormStore);
