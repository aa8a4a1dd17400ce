/*
 * Shows the purchase bill form on a store of its own. The exported wrapper provides the store that
 * `useLocalStore` reads, so the inner component works only inside it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { SearchGoods } from '@/billing/quick-order/SearchGoods';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseBillFormStore } from './PurchaseBillFormStore';
import { ScanModeButton } from './ScanModeButton';
import { usePurchaseBillForm } from './usePurchaseBillForm';
import { useScanInAdvert } from './useScanInAdvert';

const PurchaseBillForm = observer(function PurchaseBillForm({ route }: ScreenProps<'PurchaseBillForm'>) {
  const store = useLocalStore<PurchaseBillFormStore>();
  const { config, entry } = usePurchaseBillForm(store, route.params);
  // The flag is true only when the route brings no id, which means a new bill.
  const takeCoveredCode = useScanInAdvert(store, !route.params?.id);
  const headerRight = (
    <>
      <ScanModeButton store={store} />
      {!store.usertStore.isCheckAccount && <SearchGoods onGotoSelectGoods={entry.gotoSelectMatDetail} />}
    </>
  );
  // The two additions follow the spread, so they win over entries of the same name in `config`.
  return <BillFormFrame store={store} config={{ ...config, headerRight, takeCoveredCode }} />;
});

export const PurchaseBillFormScreen = withLocalStore(PurchaseBillForm, PurchaseBillFormStore);
