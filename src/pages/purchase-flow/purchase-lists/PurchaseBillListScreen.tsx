/*
 * Shows the list of purchase bills, with the parameters of the route handed to a store that the
 * wrapper provides.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { purchaseKind } from '@/billing/kinds/purchase';
import { BillKindList, BillListSplit } from '@/billing/screen/BillKindList';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PurchaseBillListStore } from './PurchaseBillListStore';

function PurchaseBillList({ route }: ScreenProps<'PurchaseBillList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<PurchaseBillListStore>();
  // Layout effects run before passive ones, which matters because the store wants routeParam
  // before its first load. A route without params gives an empty object, so no provider is preset.
  useLayoutEffect(() => {
    store.routeParam = route.params ?? {};
  }, [store, route.params]);
  return <BillKindList title={t('_home.purchaseBills')} kind={purchaseKind} store={store} />;
}

const PurchaseBillListWithStore = withLocalStore(PurchaseBillList, PurchaseBillListStore);

export function PurchaseBillListScreen(props: ScreenProps<'PurchaseBillList'>) {
  return (
    <BillListSplit>
      <PurchaseBillListWithStore {...props} />
    </BillListSplit>
  );
}
