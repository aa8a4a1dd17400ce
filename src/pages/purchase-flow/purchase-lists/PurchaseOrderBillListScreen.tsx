/*
 * Shows the list of purchase orders, joining the shared bill list to the store that loads and
 * words its rows.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { BillKindList, BillListSplit } from '@/billing/screen/BillKindList';
import { PurchaseOrderListStore } from './PurchaseOrderListStore';

function PurchaseOrderList() {
  const { t } = useTranslation();
  const store = useLocalStore<PurchaseOrderListStore>();
  return <BillKindList title={t('_home.purchaseOrders')} kind={purchaseOrderKind} store={store} />;
}

/**
 * PurchaseOrderList gets its store through useLocalStore, so it must be rendered through this
 * wrapper, not directly.
 */
const PurchaseOrderListWithStore = withLocalStore(PurchaseOrderList, PurchaseOrderListStore);

export function PurchaseOrderBillListScreen() {
  return (
    <BillListSplit>
      <PurchaseOrderListWithStore />
    </BillListSplit>
  );
}
