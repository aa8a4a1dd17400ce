/*
 * Lists the goods a customer has taken, one row for each bill line. A row stands for a line, not a
 * bill, so a tap opens the bill through the line's `mainid`. The component gives the customer to
 * the store, and a reported change to a sales bill calls `load(true)`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useOpenSaleBill } from '../customer-info/useOpenSaleBill';
import { PurchaseFlowStore } from './PurchaseFlowStore';

function CustomerTakeGoodsFlow({ route }: ScreenProps<'CustomerTakeGoodsFlow'>) {
  const { t } = useTranslation();
  const store = useLocalStore<PurchaseFlowStore>();
  const load = useListLoad(store);
  const openSaleBill = useOpenSaleBill();
  // Runs on each render, before a later request reads it. This screen needs its route parameters,
  // and there is no fallback for missing ones.
  store.id = route.params.dwid;
  useBillChanges(saleKind, () => load(true));
  return (
    <PageTableScreen
      title={t('_customerInfo.takeGoodsFlow')}
      store={store}
      onItemClick={({ originData }) => openSaleBill(originData.mainid)}
    />
  );
}

export const CustomerTakeGoodsFlowScreen = withLocalStore(CustomerTakeGoodsFlow, PurchaseFlowStore);
