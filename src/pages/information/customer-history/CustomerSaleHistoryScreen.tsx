/*
 * Shows the sales bills of one customer as a table page and opens the tapped bill by its id. The
 * component hands the route parameters to its local store, which adds the customer to each page
 * request. A reported change to a sales bill calls `load(true)`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useOpenSaleBill } from '../customer-info/useOpenSaleBill';
import { CustomerSaleHistoryStore } from './CustomerSaleHistoryStore';

function CustomerSaleHistory({ route }: ScreenProps<'CustomerSaleHistory'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerSaleHistoryStore>();
  const load = useListLoad(store);
  const openSaleBill = useOpenSaleBill();
  // Set while rendering, so the store holds the current customer before a later request reads it.
  // The fallback keeps `routeParams` an object when the screen is opened without parameters.
  store.routeParams = route.params ?? {};
  useBillChanges(saleKind, () => load(true));
  return (
    <PageTableScreen
      title={t('_customerInfo.saleHistory')}
      store={store}
      onItemClick={({ originData }) => openSaleBill(originData.id)}
    />
  );
}

export const CustomerSaleHistoryScreen = withLocalStore(CustomerSaleHistory, CustomerSaleHistoryStore);
