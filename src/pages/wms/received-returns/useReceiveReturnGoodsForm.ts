/*
 * Wires one customer return order to the shared bill screen and returns the configuration that the
 * screen draws. Opening, line editing and tag counting come from hooks that all work on the one
 * store. Both bottom buttons go through checkAndSubmit and then submit, and differ in the store
 * method that they send with: the confirm button reaches store.save through the counting bar, the
 * finish button reaches store.modifyOrder. The return value also depends on whether the store is
 * open, which decides if lines can be edited and if there are any buttons.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { permissionMap } from '@client/contract/permissions';
import { useNavigation } from '@react-navigation/native';
import { useCounting } from '@/billing/counting/useCounting';
import { type ItemPicker, pickShop } from '@/billing/items/itemPickers';
import { labelSections } from '@/billing/lines/labelSections';
import type { SaveExtra } from '@/billing/save/BillSaver';
import { changedBillChoices } from '@/billing/save/changedBillChoices';
import { checkRequired, passesChecks } from '@/billing/save/saveChecks';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { billMenu, saved, showBillMenu } from '@/billing/screen/billMenu';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { mayUseSaved } from '@/billing/screen/useLeaveGuard';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import { useNavigation as useHostNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import { nameDifferences } from '../check-goods/nameDifferences';
import type { ReturnFormParams, ReturnNavigation } from './flowRoutes';
import type { ReceiveReturnGoodsFormStore } from './ReceiveReturnGoodsFormStore';
import {
  buildReceiveBackPrintData,
  canPrintReceiveBackBill,
  RECEIVE_BACK_PRINT_TIP_KEY,
} from './receiveBackPrint';

/**
 * Receiving and changing each have a guard of their own with this interval, so the two buttons do
 * not share one.
 */
const PRESS_INTERVAL_MS = 1000;

/** The quantities count, not the tags that were read, so the user is told where they differ. */
const confirmQuantities = (store: ReceiveReturnGoodsFormStore): Promise<boolean> =>
  askToConfirm(
    [...(store.counter.hasScan ? nameDifferences(store) : []), i18n.t('confirmQuantitiesCorrect')].join('\n'),
  );

/** The location follows the warehouse. */
const warehousePicker =
  (store: ReceiveReturnGoodsFormStore): ItemPicker =>
  (item) =>
    pickShop(item, {
      updateFormItemPropsForKey(key, fields) {
        // The load is not awaited: the warehouse shows at once and the location follows when it
        // arrives. A cleared warehouse has no paramValue and starts no load.
        if (fields.paramValue) void store.loadDefaultWmsLocat(fields.paramValue);
        return store.updateFormItemPropsForKey(key, fields);
      },
    });

/** Everything that the page of a customer's return order does. */
export function useReceiveReturnGoodsForm(
  store: ReceiveReturnGoodsFormStore,
  { id, refresh }: ReturnFormParams,
): BillFormConfig {
  const { t } = i18n;
  // Leaves this page after saving. The host navigation below is the one handed to the print
  // functions.
  const navigation = useNavigation<ReturnNavigation>();
  const hostNavigation = useHostNavigation();
  const permissions = useGlobalData(PermissionSvc);
  const printSvc = useGlobalData(PrintSvc);
  useBillOpening(store, { id });
  const entry = useGoodsEntry(store, {
    canEditPrice: store.hasMoneyRight,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store), isKept: true },
  });

  /** A warning that the user accepts is passed over in the next attempt, which may raise another one. */
  async function submit(send: (extra: SaveExtra) => Promise<unknown>, extra: SaveExtra = {}) {
    // A retry from the failure dialog is a new call of submit with its own result. The attempt
    // that failed stops at the check of ok, so the message and the way back run just for the
    // attempt that succeeded.
    const { ok } = await runWithLoading(() => send(extra), {
      failure: (error) =>
        showSaveFailure(error, {
          ...changedBillChoices(store, () => submit(send, extra)),
          skipped: extra.skipMsgIds,
          // The ids handed over here replace the earlier extra instead of being merged with it.
          // The ids skipped so far are therefore passed in as skipped. The retry for a changed
          // bill, in contrast, repeats the same extra.
          skipWarning: (skipMsgIds) => submit(send, { skipMsgIds }),
        }),
    });
    if (!ok) return;
    toast.success(t('recordSaved'), 2);
    navigation.goBack();
    refresh?.();
  }

  // The checks run once for each press. Retries call submit directly, so the user is not asked to
  // confirm the quantities again.
  async function checkAndSubmit(send: (extra: SaveExtra) => Promise<unknown>) {
    if (await passesChecks(store, [checkRequired, confirmQuantities])) await submit(send);
  }
  const receive = useGuardedHandler(() => checkAndSubmit((extra) => store.save(extra)), PRESS_INTERVAL_MS);
  const change = useGuardedHandler(async () => {
    // Comes before the other checks; declining ends the change with nothing sent.
    if (store.hasNewPrices && !(await askToConfirm(t('saveOrderWithoutPrices')))) return;
    await checkAndSubmit((extra) => store.modifyOrder(extra));
  }, PRESS_INTERVAL_MS);

  const { print, printBarcode } = permissionMap.returnNotice;
  const order = store.getModel();
  const canPrint = canPrintReceiveBackBill({
    isVavUzo: store.appStore.isVavUzo,
    hasPrintPermission: permissions.hasPermission(print.id),
    pk: order.pk,
    invalidflag: order.invalidflag,
  });
  // An entry without its permission becomes false. If no entry is left, the page gets no onMore
  // handler.
  const menu = billMenu(
    [
      canPrint && saved('print', t('print')),
      permissions.hasPermission(printBarcode.id) && saved('printBarcode', t('printBarcodes')),
    ],
    order,
  );
  // The names match the keys of the menu entries above, so a new entry needs a method of the same
  // name here.
  const actions = {
    async print() {
      // If canBack is set, the user must accept the print tip; otherwise mayUseSaved decides. The
      // print data is built from the store's id alone, not from what the form holds.
      const { canBack } = store.getAutoBackEnable();
      if (await (canBack ? askToConfirm(t(RECEIVE_BACK_PRINT_TIP_KEY)) : mayUseSaved(store)))
        printSvc.printBill(buildReceiveBackPrintData(store.id), hostNavigation);
    },
    printBarcode: () =>
      openBillLabels(printSvc, hostNavigation, {
        skus: labelSections(store.spus),
        billType: store.billType,
      }),
  };

  const isRFID = store.usertStore.RFIDBill;
  // Called for bills without RFID too, because hooks must run in the same order on each render.
  // The counted rows are then ignored, but its bar still supplies the confirm button.
  const { rows: countedRows, bottomBar: countingBar } = useCounting(store, store.counter, {
    confirmTitle: t('receiveGoods'),
    confirm: receive,
    isReadOnly: !store.isOpen,
    onPressLine: entry.editLine,
  });

  // The retry button needs both RFID and a scan; otherwise the spread adds nothing. It runs the
  // counting bar's finish handler, since the finish button of this page is taken by saving the
  // change.
  return {
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    pickers: { invid: warehousePicker(store) },
    // The goods are counted by tags only. A scanned code must not add a line.
    onScannerCode: scanFeedback.notCounted,
    rows: isRFID
      ? countedRows
      : { isReadOnly: true, onPressOneDetailItem: store.isOpen ? entry.editLine : undefined },
    bottomBar: store.isOpen
      ? {
          confirmTitle: countingBar.confirmTitle,
          onConfimClick: countingBar.onConfimClick,
          isShowFinished: true,
          finishTitle: t('save'),
          onFinishConfimClick: change,
          ...(isRFID &&
            store.counter.hasScan && {
              subBtnItems: [{ key: 'retryScan', title: t('retryScan') }],
              onSubBtnClick: countingBar.onFinishConfimClick,
            }),
        }
      : { showConfirm: false },
  };
}
