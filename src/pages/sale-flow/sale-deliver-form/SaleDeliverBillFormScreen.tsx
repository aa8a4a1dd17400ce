/*
 * Shows a saved delivery and lets a user with the edit right correct it, while others see it
 * read-only. Saving runs in two stages: the save road sends the corrections, then finishSave
 * stores a changed waybill number and loads the delivery again, and the form stays open. Printing
 * and sharing work from the stored delivery, so both first deal with changes that are not saved
 * yet. A waybill made on the logistics page comes back through an event and not as a result of the
 * navigation.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import { logFailure } from '@client/base/log/logFailure';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { observer } from 'mobx-react-lite';
import { BillType } from '@/billing/BillType';
import { sameValue } from '@/billing/items/billFormItem';
import { saleDeliveryKind } from '@/billing/kinds/saleDelivery';
import { show as showLineSheet } from '@/billing/line-editor/SKUFormEditView';
import type { BillLine } from '@/billing/lines/billLine';
import { checkNotEmpty } from '@/billing/save/saveChecks';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import { showBillMenu } from '@/billing/screen/billMenu';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { mayUseSaved } from '@/billing/screen/useLeaveGuard';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintSvc } from '@/core/print/PrintSvc';
import { showShareDocument } from '@/pages/bill-detail-view/share/ShareDocument';
import { askWaybillNumber } from '@/pages/logistics/askWaybillNumber';
import { SaleDeliverBillFormStore } from './SaleDeliverBillFormStore';

const { t } = i18n;

function useDeliverBillForm(
  store: SaleDeliverBillFormStore,
  { navigation, route: { params } }: ScreenProps<'SaleDeliverBillForm'>,
): BillFormConfig {
  const printSvc = useGlobalData(PrintSvc);
  const mayEdit = useGlobalData(PermissionSvc).hasPermission(permissionMap.sendGoods.bill.edit.id);
  // Either reason is enough: the caller asked for a plain view, or the user lacks the right to
  // edit.
  const isReadOnly = params.disabled || !mayEdit;
  const pk = String(params.pk);

  const load = () => {
    // The combined flag has to be in the store before loading, since the store builds its items
    // from the route parameters and makes them read-only by this flag.
    store.setRouteParam({ ...params, disabled: isReadOnly });
    return store.load();
  };
  useBillOpening(store, { id: pk }, { load });
  // The event may concern a different bill; the store compares it with its own id and ignores the
  // rest.
  useEvent(EventBus, EventTypes.LogisticsBillingSuccessed, (result) => store.setBizOrderId(result));

  async function finishSave() {
    const storeNumber = async () => {
      // The number must be stored before the reload, because loading rebuilds the items from the
      // service and would drop the number just typed. If storing fails, the reload and the success
      // message are skipped, whereas a failed reload is merely logged, as the corrections are
      // stored by then.
      if (store.isLogisticsNumberChanged) await store.setLogisNoToSaleDeliver();
      // Others may have corrected the lines that the user has left as they were.
      await store.load().catch(logFailure('load the saved delivery'));
    };
    await runWithLoading(storeNumber, { success: t('recordSaved') });
  }

  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, checkDelivered],
    kind: saleDeliveryKind,
    skipsSettlement: true,
    // Replaces the usual success page: the user stays on the form and gets a short message.
    openSuccess: () => void finishSave(),
  });

  async function print() {
    const { canBack } = store.getAutoBackEnable();
    // With nothing changed a plain confirmation is enough. Otherwise mayUseSaved decides, since
    // the print is made by pk from what the service holds and not from the form.
    if (!(await (canBack ? askToConfirm(t('printDeliveryNow')) : mayUseSaved(store)))) return;
    const request = {
      printType: PrintType.SaleDeliver,
      param: { pk, deliverHistory: true },
      callback() {
        saleDeliveryKind.event.emit({ pk });
        // Asked again because this runs after printing, when the form may have been changed. The
        // page closes just when nothing would be lost and there is a page to return to.
        if (store.getAutoBackEnable().canBack && navigation.canGoBack()) navigation.goBack();
      },
    };
    printSvc.printBill(request, navigation);
  }

  const fillLogistics = () =>
    navigation.navigate('SetLogistics', {
      id: pk,
      dwid: store.customerItemValue,
      billNo: store.logisticsNumber,
      billType: BillType.SaleDeliver,
      customerName: store.customer?.name,
      addr: String(store.fromItemsMap.get('addr')?.value ?? ''),
    });

  const askNumber = () =>
    askWaybillNumber(
      {
        number: store.logisticsNumber,
        // Changes the form alone. The service learns of the number in finishSave, after the bill
        // has been saved.
        onConfirm: (number) => store.updateFormItemPropsForKey('logistics', sameValue(number)),
      },
      navigation,
    );

  // Opens the line sheet for quantity and remark without price or discount, as a delivery shows no
  // money. The style id goes along with the index so that the store can find the line within its
  // style.
  const editLine = (line: BillLine, index: number) =>
    showLineSheet({
      billType: BillType.Sale,
      sku: store.getNewSku(line),
      priceHidden: true,
      canEditPirce: false,
      discountHidden: true,
      onConfirm: (edited) => store.skuDidChnagedAtIndex(edited, index, line.mat_propdres_styleid),
    });

  return {
    onMore: () =>
      showBillMenu(store.navRightItems, {
        print,
        logistics: fillLogistics,
        // The sharing page opens by the bill's id, hence the wait for mayUseSaved; a refusal ends
        // here without a message.
        share: async () =>
          (await mayUseSaved(store)) && showShareDocument({ billId: pk, billType: store.billType }),
      }),
    pickers: { logistics: askNumber },
    // Goods that the bill does not hold yet are delivered on the pages of owed goods.
    onScannerCode: scanFeedback.notCounted,
    rows: isReadOnly ? { isReadOnly } : { onPressOneDetailItem: editLine },
    bottomBar: isReadOnly ? {} : { confirmTitle: t('save'), onConfimClick: road.confirm },
  };
}

/** A delivery takes goods out of the stock, so no line can be below 0 or empty. */
function checkDelivered({ skus }: SaleDeliverBillFormStore): boolean {
  // Number gives NaN for undefined and 0 for an empty text, and neither is above 0, so such lines
  // are refused. An empty list would pass, which is why checkNotEmpty stands before this check.
  if (skus.every(({ num }) => Number(num) > 0)) return true;
  alertHelper.alert(t('enterQuantityAboveZero'));
  return false;
}

/**
 * The hook runs inside the observer, so what it reads from the store during rendering is tracked,
 * and the config is built again when that changes.
 */
const SaleDeliverBillForm = observer(function SaleDeliverBillForm(props: ScreenProps<'SaleDeliverBillForm'>) {
  const store = useLocalStore<SaleDeliverBillFormStore>();
  return <BillFormFrame store={store} config={useDeliverBillForm(store, props)} />;
});

export const SaleDeliverBillFormScreen = withLocalStore(SaleDeliverBillForm, SaleDeliverBillFormStore);
