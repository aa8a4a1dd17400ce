/*
 * Drives the page that turns scanned goods into a purchase order or a purchase bill. A bill comes
 * into the store from the route's parameters or from a scanned code, and each of these loads first
 * asks about unsaved changes. Confirming goes through the reasons for a refusal, asks again if
 * fewer goods are stocked in than the original number, and then lets the user choose the kind to
 * save. A successful save emits the event of that kind, sends usage events and leaves the page.
 */
import { useGlobalData, useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { isIdSet } from '@client/base/util/isIdSet';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { camera } from '@client/platform/camera';
import { useEffect } from 'react';
import { purchaseKind } from '@/billing/kinds/purchase';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import { showSaveFailure } from '@/components/save-failure/showSaveFailure';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import type { ScanInStorageStore } from './ScanInStorageStore';
import type { ScanSpu } from './ScanSpu';

type Navigation = ScreenProps<'ScanInStorage'>['navigation'];

/** Whether a style is one of the own goods already. */
const isMatched = ({ styleId }: ScanSpu) => numberOf(styleId) > 0;

/** The data of own goods change only if they take over the received ones. */
export const canEdit = (spu: ScanSpu) => !isMatched(spu) || String(spu.coverFlag) === '1';

/**
 * Reduces the outcome to a boolean, so that `replaceBill` can chain it behind the user's answer.
 */
const load = async (work: () => Promise<void>) => (await runWithLoading(work)).ok;

/** Loads another bill in place of the open one. */
const replaceBill = async (store: ScanInStorageStore, work: () => Promise<void>) =>
  (await askToDropChanges(store)) && load(work);

/**
 * Each entry holds the label and the type of one usage event. `save` builds the keys that end in
 * `FromDialog` from the kind, so they must keep matching that template.
 */
const EVENTS = {
  order: ['扫码入库生成采购订单', 'scanstorage__order_bill_create'],
  purchase: ['扫码入库生成采购入库单', 'scanstorage_bill_create'],
  orderFromDialog: ['入库弹窗扫码入库生成采购订单', 'purchase_selectmodal_order_bill_create'],
  purchaseFromDialog: ['入库弹窗扫码入库生成采购入库单', 'purchase_selectmodal_bill_create'],
  name: ['扫码入库修改款名', 'scan_in_storage_goods_stylename_change'],
  price: ['扫码入库修改采购价', 'scan_in_storage_goods_purprice_change'],
  colorSize: ['扫码入库进行换色换码', 'scan_in_storage_goods_color_size_change'],
} as const;

/** Loading and saving of the page, with what it asks the user. */
export function useScanInStorage(
  navigation: Navigation,
  params: ScreenProps<'ScanInStorage'>['route']['params'],
) {
  const { t } = useTranslation();
  const store = useLocalStore<ScanInStorageStore>();
  const tracking = useGlobalData(BuryingPointSvc);

  function track(event: keyof typeof EVENTS, more: object = {}) {
    const [eventLabel, eventType] = EVENTS[event];
    tracking.send({ eventLabel, eventType, ...more });
  }

  const scan = () =>
    navigation.navigate('Scan', {
      shouldGoBackWhenRecieve: true,
      async completeHanlder(code) {
        const isLoaded = await replaceBill(store, () => store.loadFormDataFormCode(code));
        // Shown only after a completed load: if the user keeps the open bill, `isLoaded` is false
        // and the rule would be that of the older bill.
        if (isLoaded && store.hasPurpriceRule) toast.show(t('checkComputedSalePrices'));
      },
    });

  const openCamera = useLatestCallback(async () => {
    // A permission request that fails counts as a refusal, so the user gets the alert and no
    // rejection is left unhandled.
    const isGranted = await camera.requestPermission().catch(() => false);
    if (isGranted) scan();
    else alertHelper.alert(t('cameraUnavailable'));
  });

  // The first source present wins: preview data, then the URL, then the AI id, and the camera only
  // if there is none. Empty `aiBizData` or `url` falls through to the next source, but `aiBizId`
  // is compared with undefined, so 0 would still be loaded.
  useEffect(() => {
    const { aiBizData, aiBizId, url } = params;
    if (aiBizData) void replaceBill(store, () => store.handlePreviewData(aiBizData));
    else if (url) void replaceBill(store, () => store.loadFormDataFormCode(url));
    else if (aiBizId !== undefined)
      void replaceBill(store, () => store.loadFormDataFormAIBizId(String(aiBizId)));
    else {
      const timer = setTimeout(openCamera, 500);
      // Unmounting within the half second cancels the timer, so the camera doesn't open after the
      // page has gone.
      return () => clearTimeout(timer);
    }
    return undefined;
  }, [store, params, openCamera]);

  // `skipWarning` runs this whole function again with the message ids to pass over, so the events
  // and the way back follow from whichever attempt succeeds.
  async function save(kind: 'order' | 'purchase', skipMsgIds?: string) {
    // Read before the request, so that the usage events report the number as it stood before
    // saving.
    const num1 = store.originalNum;
    // The chosen method is called detached from the store, so both must work without `this` being
    // supplied by the call.
    const request = kind === 'order' ? store.saveScanOrder : store.save;
    const { ok } = await runWithLoading(() => request(skipMsgIds), {
      success: t('purchaseSaved'),
      // Only a bill with a code can be opened again. `reopen` uses `load` rather than
      // `replaceBill`, so it asks nothing about unsaved changes itself; `dropsInput` tells the
      // failure handling whether there are any.
      failure: (error) =>
        showSaveFailure(error, {
          skipped: skipMsgIds,
          skipWarning: (msgIds) => save(kind, msgIds),
          ...(store.code && { reopen: () => load(() => store.loadFormDataFormCode(store.code)) }),
          dropsInput: () => store.hasChanges,
        }),
    });
    if (!ok) return;
    (kind === 'order' ? purchaseOrderKind : purchaseKind).event.emit();
    // A save that began in the selection dialog is tracked twice: by the dialog's own event here,
    // and by the general one below.
    if (params.from === 'purchaseSelectModal') track(`${kind}FromDialog`, { num1 });
    track(kind, { num1, path1: params.from });
    navigation.goBack();
  }

  /** The reason why the bill can't be saved yet. */
  function refusal(): string | undefined {
    const { fromData } = store;
    if (!fromData || !store.getFormDataParam()?.details.length) return t('chooseGoodsToStockIn');
    if (!isIdSet(fromData.dwid)) return t('chooseSupplierFirst');
    // A new name is a reason to refuse only for own goods that aren't to be overwritten. With
    // `styleId` 5 and `coverFlag` 0 it stops the save; with `coverFlag` 1 it passes.
    const isRenamed = (spu: ScanSpu) => spu.styleName !== spu.nameFromMaker && !canEdit(spu);
    if (fromData.details.some(isRenamed)) return t('overwriteToRenameGoods');
    return store.hasQuantities ? undefined : t('quantityNotZero');
  }

  async function confirm() {
    const reason = refusal();
    if (reason) return toast.show(reason);
    const { totalnum, originalNum } = store;
    // 8 of 10 pieces lead to the question; an equal or larger number goes straight on to the
    // choice.
    if (numberOf(totalnum) < numberOf(originalNum)) {
      if (!(await askToConfirm(t('stockInFewer', { count: totalnum, total: originalNum })))) return;
    }
    // Both buttons save: the one in the place of cancel stands for the purchase bill.
    alertHelper.alertConfirm(
      t('saveAsOrderOrBill'),
      () => void save('order'),
      () => void save('purchase'),
      {
        confirmTitle: t('_billing.purchaseOrderBill'),
        cancleTitle: t('purchaseBillChoice'),
        onBackKey() {},
      },
    );
  }

  return { store, scan, confirm, track };
}
