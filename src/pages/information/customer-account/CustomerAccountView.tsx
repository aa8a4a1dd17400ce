/*
 * Lists the movements on a customer's account and acts on the one tapped or swiped. The route's
 * `dwid` goes into the screen's own store, which `useListLoad` loads and `PageTableScreen` draws.
 * A tap goes through `open`, which picks a screen by bill type, and a swipe looks up print, share
 * or disable by its key. Customer changes and a new shop or period load the list again, but the
 * bill last disabled here is left out of that.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { useTranslation } from '@client/base/i18n/localization';
import { ServerBillType } from '@client/contract/bills';
import type { AccountMovement } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { useRef } from 'react';
import { BillType } from '@/billing/BillType';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { askToVoid } from '@/billing/save/askToVoid';
import { PageTableScreen } from '@/components/page-tableview/PageTableScreen';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ShopPeriodBar } from '@/components/shop-period/ShopPeriodBar';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintSvc } from '@/core/print/PrintSvc';
import { showBillDetailPanel } from '@/pages/bill-detail-view/panel/BillDetailModalView';
import { showShareDocument } from '@/pages/bill-detail-view/share/ShareDocument';
import { useOpenSaleBill } from '../customer-info/useOpenSaleBill';
import { CustomerAccountStore } from './CustomerAccountStore';

function CustomerAccount({ navigation, route }: ScreenProps<'CustomerAccount'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerAccountStore>();
  const printSvc = useGlobalData(PrintSvc);
  const permissionSvc = useGlobalData(PermissionSvc);
  const load = useListLoad(store);
  const openSaleBill = useOpenSaleBill();
  // Set during the render, so the id is in place before this render's effects run.
  store.dwid = route.params.dwid;
  // A bill disabled here has left the list already.
  const disabledHere = useRef<string>(undefined);
  // A change without a `pk` must reload. The ref starts as undefined, so without the first test
  // such a change would equal it and be skipped.
  useBillChanges('customers', (change) => {
    if (!change?.pk || change.pk !== disabledHere.current) void load(true);
  });

  function open({ id, type }: AccountMovement) {
    if (type === ServerBillType.collection) return navigation.navigate('CollectionRecordDetail', { id });
    if (type === ServerBillType.topUp) return navigation.navigate('RechargeBillEdit', { id });
    if (type === ServerBillType.saleOrder) {
      return navigation.push('NewBillDetail', { id, billType: BillType.SaleOrder });
    }
    // Types not matched above are opened as sale bills, so a new type needs its branch before this
    // point. The panel takes both horizontal mode and the permission; otherwise `openSaleBill`
    // handles the bill.
    const hasPanel =
      store.userStore.horizontalMode && permissionSvc.hasPermission(permissionMap.sale.detail.id);
    if (hasPanel) showBillDetailPanel({ billType: BillType.Sale, id, navigation });
    else openSaleBill(id);
  }

  const print = (pk: string) =>
    alertHelper.alertConfirm(t('_bill.askToPrint'), () => {
      const callback = () => DeviceEventEmitter.emit(EventTypes.saleBillDidPrintEvent, { pk });
      printSvc.printBill({ printType: PrintType.Sale, param: { pk }, callback }, navigation);
    });

  async function disable(pk: string) {
    if (!(await askToVoid(saleKind, pk))) return;
    const { ok } = await runWithLoading(() => store.disableBill(pk), { success: t('voided') });
    if (!ok) return;
    // Must come before the event: a listener that runs during `emit` already compares with this
    // ref. A ref changes at once, where state would wait for the next render.
    disabledHere.current = pk;
    DeviceEventEmitter.emit(EventTypes.saleBillDidChangedSuccessEvent, { pk });
  }

  const share = (billId: string) => showShareDocument({ billId, billType: BillType.Sale });
  // The names are the keys of the swipe buttons. A missing or unknown key finds no function and
  // does nothing.
  const swipeActions: Record<string, (id: string) => unknown> = { print, share, disable };

  return (
    <PageTableScreen
      title={t('accountStatement')}
      store={store}
      insertTipView={<ShopPeriodBar scope={store.scope} onChange={() => load(true)} />}
      onItemClick={({ originData }) => open(originData)}
      onSwipeItemClick={({ originData: bill }, { key = '' }) => swipeActions[key]?.(bill.id)}
    />
  );
}

export const CustomerAccountView = withLocalStore(CustomerAccount, CustomerAccountStore);
