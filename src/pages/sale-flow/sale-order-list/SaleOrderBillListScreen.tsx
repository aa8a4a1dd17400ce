/*
 * Shows one list of sale orders for two purposes: to open an order, or to pick the one from which
 * goods are delivered. Each screen passes its route parameters to its store, then gives the common
 * `OrderList` a title and the effect of a tap on a row. Both wrappers use the same store class,
 * and `OrderList` reads the store of the screen around it.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { BillState } from '@client/contract/bills';
import { PrintType } from '@client/contract/printTypes';
import { DeliverStatus, type SaleOrderRow } from '@client/contract/saleOrders';
import { useLayoutEffect } from 'react';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { askToVoid } from '@/billing/save/askToVoid';
import { BillListPage } from '@/components/page-tableview/BillListPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SaleOrderListStore } from './SaleOrderListStore';

function OrderList({ title, onOpen }: { title: string; onOpen(order: SaleOrderRow): void }) {
  const store = useLocalStore<SaleOrderListStore>();
  const navigation = useNavigation();
  // A change to any sale order reloads the rows on display. The promise is not awaited, so its
  // failure is caught here and shown as an alert.
  useBillChanges(saleOrderKind, () => void store.reloadShown().catch(alertHelper.alert));

  // Adding passes no id, so the form starts a new order, from the delivery list as well.
  return (
    <BillListPage
      title={title}
      store={store}
      printType={PrintType.SaleOrder}
      askToVoid={(id) => askToVoid(saleOrderKind, id)}
      onOpen={onOpen}
      onAdd={() => navigation.navigate('SaleOrderBillForm')}
    />
  );
}

function SaleOrderBillList({ navigation, route }: ScreenProps<'SaleOrderBillList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleOrderListStore>();
  // A layout effect runs before the screen is painted, and it runs again when the route brings
  // other parameters.
  useLayoutEffect(() => store.setRouteParam(route.params), [store, route.params]);
  return (
    <OrderList
      title={t('_home.saleOrders')}
      onOpen={({ id }) => navigation.navigate('SaleOrderBillForm', { id })}
    />
  );
}

function SaleBillByOrderList({
  navigation,
  route,
}: ScreenProps<'SaleBillByOrderList' | 'SaleByOrderScreen'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleOrderListStore>();
  useLayoutEffect(() => store.setUpForDelivery(route.params), [store, route.params]);

  // The voided state is tested first, so an order that is both voided and fully delivered is
  // reported as voided. Only an order that passes both tests opens the sales bill form, which
  // receives the order's id.
  function deliver({ id, invalidflag, deliverStatus }: SaleOrderRow) {
    if (invalidflag === BillState.disabled) toast.show(t('voided'));
    else if (deliverStatus === DeliverStatus.complete) toast.show(t('billHasNoOwedGoods'));
    else navigation.navigate('SaleBillByOrderForm', { id });
  }

  return <OrderList title={t('deliverGoods')} onOpen={deliver} />;
}

/** The saved orders; a row opens its order. */
export const SaleOrderBillListScreen = withLocalStore(SaleOrderBillList, SaleOrderListStore);

/** The same list, whose rows start a sales bill from their order. */
export const SaleBillByOrderListScreen = withLocalStore(SaleBillByOrderList, SaleOrderListStore);
