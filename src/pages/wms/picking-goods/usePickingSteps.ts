/*
 * Leads the user through the steps around picking: starting a task, then sending, reserving or
 * rebuilding the rest, with the prints and questions in between. A page calls `showStage` to ask
 * what the loaded state needs, and `finish` after the last row; both can lead to `complete`, whose
 * dialog passes the chosen action to `handle`. Steps read the page again after a request, as its
 * state may have changed by then. The refs hold what must outlast a render: the open dialog,
 * whether a bill for the rest was made, and whether the user has left.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import type { LayerHandle } from '@client/base/dialogs/layers';
import { runPastWarning } from '@client/base/dialogs/runPastWarning';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { PassedWarning } from '@client/contract/operation';
import { permissionMap } from '@client/contract/permissions';
import { PrintScene, PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { PickingBillType, ReservePickedBill } from '@client/contract/warehouse';
import { VAVUzoStore } from '@client/vek-wms-modules/printing/VAVUzoStore';
import { announceSent } from '@client/vek-wms-modules/send-goods/announceSent';
import { useEffect, useRef } from 'react';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { PrintRequest } from '@/core/print/printRequest';
import type { PickingStage } from './PickingStage';
import type { PickingTotals } from './pickedRows';
import { type PickingCompleteAction, showPickingCompleteModal } from './showPickingCompleteModal';
import { useSubmitGuard } from './useSubmitGuard';

interface Remainder {
  /**
   * Can be several ids joined by ","; they are split before printing.
   */
  pickingBillId: string;
  billNo: string;
  /**
   * With 1 the picked goods are already reserved, so the flow goes on to printing; with 0 the user
   * is asked again what to do with them.
   */
  autoReserved: 0 | 1;
}

/** What the steps before and after picking need of their page. */
interface PickingPage {
  readonly stage: PickingStage | undefined;
  readonly isReserved: boolean;
  readonly totals: PickingTotals;
  readonly waveId: Id;
  /**
   * While this is undefined, reserving is not offered and a sending is not announced.
   */
  readonly billType: PickingBillType | undefined;
  /** The picking bills and their numbers, joined by ",". */
  readonly billIds: string;
  readonly billNos: string;
  /** Asks whether to open the deliveries of goods that have been sent. */
  readonly sentQuestion: string;
  /** Starts a pending task without a question. */
  readonly isAutoStart?: boolean;
  readonly printRequest: Pick<PrintRequest, 'printType' | 'param'>;
  start(): Promise<unknown>;
  load(): Promise<void>;
  reserve(): Promise<unknown>;
  sendOut(passed: PassedWarning): Promise<unknown>;
  /** Makes a picking bill for what was not picked. Absent where that is not offered. */
  createRemainder?(): Promise<Remainder>;
  /** Reloads the list that opened the page. */
  refresh?(): void;
}

/**
 * The questions on opening a picking page, and what follows a finished picking. `readPage` is called when a step
 * begins, and must read the store: the page may not have rendered its latest state yet.
 */
export function usePickingSteps(readPage: () => PickingPage) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const warehousePrints = useGlobalData(VAVUzoStore);
  const params = useGlobalData(BizParamsStore);
  const permissions = useGlobalData(PermissionSvc);
  const submit = useSubmitGuard();
  const dialog = useRef<LayerHandle>(undefined);
  // Set once a bill for the rest exists. `totals.remainNum` can still be above zero when the
  // dialog opens again, and without this mark a second bill would be offered for the same goods.
  const hasRemainder = useRef(false);
  const isLeft = useRef(false);

  const canLinkTag = () => permissions.hasPermission(permissionMap.warehouse.findPackage.id);
  const canSend = () => permissions.hasPermission(permissionMap.warehouse.sending.send.id);
  const closeDialog = () => void dialog.current?.hide();

  // The mark is reset on mount because React's Strict Mode runs the cleanup and the effect once
  // more on the same component, with its refs kept. The dialog lies outside the page's own tree,
  // so it has to be hidden by hand when the page goes.
  useEffect(() => {
    isLeft.current = false;
    return () => {
      isLeft.current = true;
      void dialog.current?.hide();
    };
  }, []);

  // Replaces the page, so that going back from the deliveries doesn't return to a picking that is
  // over.
  function openSendGoods(tab: 'pending' | 'shipped') {
    navigation.replace('VAVUzo_SendGoods', { tab, pickingBillNos: readPage().billNos });
  }

  function linkTag() {
    const { billIds: billid, billNos: billNo } = readPage();
    navigation.replace('LostAndFoundBind', { billid, billNo });
  }

  async function askToLinkTag() {
    // The user may have left the page during the print.
    if (isLeft.current) return;
    const options = { confirmTitle: t('confirm'), cancleTitle: t('cancel') };
    // Without the permission no question is asked, and the page closes just as it does after a
    // refusal.
    if (canLinkTag() && (await askToConfirm(t('confirmLinkParcelTag'), options))) linkTag();
    else navigation.goBack();
  }

  function printAndAsk() {
    const { billIds, waveId } = readPage();
    const { eTicket, boxLabel } = warehousePrints.autoPrintAfterSendConfig;
    // With neither label to print there is no print to wait for, so the question comes at once.
    // Otherwise it is left to `onPrinted`.
    if (!eTicket && !boxLabel) return void askToLinkTag();
    void warehousePrints.printReverseBill({
      pickingBillIds: splitIds(billIds),
      waveId,
      navigation,
      onPrinted: askToLinkTag,
    });
  }

  /** Shows a message and runs `step` after it has closed, since a dialog would cover it. */
  function announce(message: string, seconds: number, step: () => void) {
    toast.success(message, seconds, () => {
      if (!isLeft.current) step();
    });
  }

  // The request comes before the load, so that the page gets the started state. If either fails,
  // the list that opened the page is not reloaded.
  async function start() {
    const { start: request, load, refresh } = readPage();
    const { ok } = await runWithLoading(async () => {
      await request();
      await load();
    });
    if (ok) refresh?.();
  }

  async function sendOut() {
    const { sendOut: request, load, refresh, billType, waveId } = readPage();
    const { ok } = await runPastWarning(request, {
      success: t('deliverySucceeded'),
      confirmTitle: t('deliverGoods'),
    });
    if (!ok) {
      // The service may have sent the goods although its response was lost.
      await load().catch(() => {});
      // The stage is read again after the load. If it is "sent", the lost response is treated as a
      // success; if the load failed too, the old stage stands and the dialog stays open for
      // another try.
      if (readPage().stage !== 'sent') return;
    }
    closeDialog();
    if (billType) announceSent(billType);
    // Orders of which nothing was picked can be picked again.
    EventBus.emit(EventTypes.RELOAD_WAITING_PICKING_LIST, undefined);
    refresh?.();
    // Intended: the page stays open behind the print.
    if (!warehousePrints.autoPrintAfterSendConfig.open) return navigation.goBack();
    // For bills that are not of type `Order`, or whose type is unknown, box labels and express
    // labels are left out of the print.
    const removePrintScenes =
      billType === PickingBillType.Order ? [] : [PrintScene.boxLabel, PrintScene.express];
    void warehousePrints.printWave({ waveId, removePrintScenes, navigation });
    // The goods are sent by now, so a failed reload is ignored instead of being reported as a
    // failed sending.
    await load().catch(() => {});
  }

  async function reserve() {
    const { reserve: request, refresh } = readPage();
    const { ok } = await runWithLoading(request, { success: t('goodsReserved') });
    // On failure the dialog stays open, so the user can try again or choose another action.
    if (!ok) return;
    closeDialog();
    refresh?.();
    printAndAsk();
  }

  async function runRemainRebuildFlow(createRemainder: () => Promise<Remainder>) {
    const { value: rest } = await runWithLoading(createRemainder);
    if (!rest) return;
    hasRemainder.current = true;
    closeDialog();
    readPage().refresh?.();
    // Serves both as `callback` and as `onUnprinted`, so the flow goes on whether or not the bill
    // was printed. `billNos` is read only then, after the refresh.
    const goOn = () => {
      const created = punctuate`${t('newPickingListCreated')}：${rest.billNo}`;
      const reserved = punctuate`，${readPage().billNos} ${t('goodsReserved')}`;
      if (rest.autoReserved) announce(created + reserved, 3, printAndAsk);
      else announce(created, 3, complete);
    };
    printSvc.printBill(
      {
        printType: PrintType.BatchPrintPickingBill_WMS,
        param: { jsonParam: { pickingBillIds: rest.pickingBillId.split(',') } },
        callback: goOn,
        onUnprinted: goOn,
      },
      navigation,
    );
  }

  // The order matters, as the first action left becomes the main button. With nothing picked, 5
  // pieces remaining, `createRemainder` present and the tag permission given, the result is
  // remainRebuild, findTag, sendList. The last one has no condition, so the dialog has at least
  // one action.
  function actionsOf({ billType, totals, createRemainder }: PickingPage): PickingCompleteAction[] {
    const isReservable =
      billType === PickingBillType.Order &&
      [ReservePickedBill.noti, ReservePickedBill.defaultReserve].some(
        (value) => value === params.reservePickedBill,
      );
    const offered: [PickingCompleteAction, boolean][] = [
      ['sendGoods', totals.actualNum > 0 && canSend()],
      ['reserve', isReservable && totals.actualNum > 0],
      ['remainRebuild', Boolean(createRemainder) && totals.remainNum > 0 && !hasRemainder.current],
      ['findTag', canLinkTag()],
      ['sendList', true],
    ];
    return offered.filter(([, isOffered]) => isOffered).map(([action]) => action);
  }

  // The first three steps return their promise, which keeps the button busy, and close the dialog
  // themselves after a success. The others navigate at once, so the dialog is closed here. An
  // action without a branch of its own ends up at the deliveries, so a new one needs its branch
  // before that.
  function handle(action: PickingCompleteAction) {
    const { createRemainder } = readPage();
    if (action === 'sendGoods') return sendOut();
    if (action === 'reserve') return reserve();
    if (action === 'remainRebuild' && createRemainder) return runRemainRebuildFlow(createRemainder);
    if (action === 'findTag') linkTag();
    else navigation.replace('VAVUzo_SendGoods', undefined);
    closeDialog();
  }

  /** Asks what is to happen with the picked goods. */
  function complete() {
    // The dialog gets these figures as they are now and does not follow the store afterwards; each
    // opening reads them again.
    const { totals, printRequest } = readPage();
    dialog.current = showPickingCompleteModal({
      ...totals,
      progress: String(totals.progress),
      actions: actionsOf(readPage()),
      onPrint: () => printSvc.printBill({ ...printRequest, navigateCallBack: closeDialog }, navigation),
      onButtonClick: (action) => submit(() => handle(action)),
      onBack: () => {
        closeDialog();
        navigation.goBack();
      },
    });
  }

  /** Asks what the state of the goods calls for: starting, sending, or opening the deliveries. */
  const showStage = useLatestCallback(async () => {
    const { stage, isReserved, isAutoStart, sentQuestion } = readPage();
    const ask = (question: string, confirmTitle: string) =>
      askToConfirm(question, { confirmTitle, cancleTitle: t('cancelButton') });
    // Comes before the stages because a task can be partly reserved while its stage is still
    // "picking". A refusal here keeps the page open, whereas refusing to start a pending task
    // leaves it. The stage "picking" and an unknown stage ask nothing.
    if (isReserved) {
      if (await ask(t('confirmDeliverReserved'), t('goToDeliver'))) openSendGoods('pending');
    } else if (stage === 'pending') {
      if (isAutoStart || (await ask(t('startPickingNow'), t('startPicking')))) await start();
      else navigation.goBack();
    } else if (stage === 'cancelled') alertHelper.alert(t('_picking.wasCancelled'));
    else if (stage === 'picked') complete();
    else if (stage === 'sent' && (await ask(sentQuestion, t('view')))) openSendGoods('shipped');
  });

  /** Goes on after the last row. Orders may have been reserved by the service. */
  const finish = useLatestCallback((isChoiceLeft = false) => {
    const { billType, totals } = readPage();
    const isReserved =
      !isChoiceLeft &&
      totals.actualNum > 0 &&
      params.reservePickedBill === ReservePickedBill.defaultReserve &&
      billType === PickingBillType.Order;
    if (!isReserved) return complete();
    announce(t('goodsReserved'), 1, printAndAsk);
  });

  return { showStage, finish };
}
