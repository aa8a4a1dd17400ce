/*
 * Shows what a customer bought: the figures and the list under one bar for shop and period. Both
 * read the same scope, so `refresh` loads them together whenever the bar or a sale bill changes.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useEffect } from 'react';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ShopPeriodBar } from '@/components/shop-period/ShopPeriodBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SituationFigures } from '../customer-info/CustomerInfoData';
import { useOpenSaleBill } from '../customer-info/useOpenSaleBill';
import { CustomerSaleFlowStore } from './CustomerSaleFlowStore';

function CustomerSaleFlow({ route }: ScreenProps<'CustomerSaleFlow'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerSaleFlowStore>();
  const load = useListLoad(store);
  const openSaleBill = useOpenSaleBill();
  const { situation } = store;
  // Has to precede the effect below, which asks for this customer's figures.
  store.id = route.params.dwid;

  const refresh = () => Promise.all([load(true), situation.loadFigures()]);
  // `void` drops the promise, since React takes whatever an effect returns as its cleanup
  // function.
  useEffect(() => void situation.loadFigures(), [situation]);
  useBillChanges(saleKind, refresh);

  // A row is one style on a bill, so a tap opens the bill by `mainid`; the row's own `id` would
  // not name the bill.
  return (
    <HeaderPage titleItem={t('salesFlow')}>
      <ShopPeriodBar scope={situation.scope} onChange={refresh} />
      <SituationFigures situation={situation} />
      <PageTableExtView
        store={store}
        onItemClick={({ originData }) => openSaleBill(originData.mainid, originData)}
      />
    </HeaderPage>
  );
}

export const CustomerSaleFlowView = withLocalStore(CustomerSaleFlow, CustomerSaleFlowStore);
