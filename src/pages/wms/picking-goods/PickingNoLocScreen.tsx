/*
 * Shows one picking bill and takes the picker from starting it to finishing it. PickingNoLocStore
 * holds the bill and its counts, and the page reads them and calls the store to change them. Codes
 * from the scanner and the camera meet in `onCode`, which has a piece counted and then brings its
 * row into view. Counts reach the service when a row is confirmed or when `finish` ends the
 * picking, and `usePickingSteps` leads through the stages around that. The route parameters have
 * to be in the store before the first load.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toastMessage } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { PrintType } from '@client/contract/printTypes';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { showRow } from '@client/vek-component/list/showRow';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import type { FlashListRef } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { PickingBillStatusTag } from '../picking/PickingStatusTag';
import { buildConfirmFinishMessage, buildPickAllMessage } from './confirmFinish';
import type { RenderRow } from './groupDetailsByStyle';
import { PickerLine } from './PickerLine';
import { PickingNoLocDetailCell } from './PickingNoLocDetailCell';
import { PickingNoLocStore, type RowToPick } from './PickingNoLocStore';
import { PickingSpuHeaderCell } from './PickingSpuHeaderCell';
import { PickingSummary } from './PickingSummary';
import { refuseScan } from './refuseScan';
import { useCameraScan } from './useCameraScan';
import { usePickingSteps } from './usePickingSteps';
import { useScanRoom } from './useScanRoom';

/**
 * Grouped SKU rows are drawn compact, so they get a type of their own and the list does not reuse
 * a cell of one layout for the other.
 */
const itemTypeOf = (item: RenderRow) => (item.type === 'sku' && item.grouped ? 'sku-grouped' : item.type);

/** Picks a bill row by row, for warehouses without locations. */
const PickingNoLoc = observer(function PickingNoLoc({
  route: { params },
}: ScreenProps<'VAVUzo_PickingNoLoc'>) {
  const { t } = useTranslation();
  const scanRoom = useScanRoom();
  const store = useLocalStore<PickingNoLocStore>();
  const list = useRef<FlashListRef<RenderRow>>(null);
  // A ref, because nothing on the page depends on it: it is read when the page is left, to decide
  // whether the task list needs a refresh.
  const isModified = useRef(false);
  const { info, stage, totals, renderList, rowConfirmEnabled, isPicker } = store;
  const { pickingbillIds, waveId, refresh } = params;
  // Set while rendering, so that it is there before the effects below load the bill and follow the
  // draft. The field is not observable, so the assignment triggers no further render.
  store.routeParams = params;

  // The callback reads the store itself instead of the values destructured above, so each call
  // sees the bill as it is then, for example after a reload has moved it from pending to picking.
  const steps = usePickingSteps(() => {
    const { stage, isReserved, totals, info, bizParamsStore } = store;
    // The wave of the loaded bill wins over the one of the route, which serves until there is a
    // bill. The ids may be a comma-separated list: '12,13' is printed as ['12', '13'], and a
    // single id as a list of one.
    return {
      stage,
      isReserved,
      totals,
      waveId: info?.waveId ?? waveId,
      billType: info?.billType,
      billIds: String(pickingbillIds),
      billNos: info?.billNo ?? '',
      sentQuestion: t('viewPickingListDelivery'),
      isAutoStart: params.autoStartPicking,
      printRequest: {
        printType: PrintType.BatchPrintPickingBill_WMS,
        param: { jsonParam: { pickingBillIds: String(pickingbillIds).split(',') } },
      },
      start: () => store.startPicking(),
      load: () => store.loadDetail(),
      reserve: () => store.confirmReservePickingBill(),
      sendOut: (passed) => store.confirmStockOutByWave(passed),
      createRemainder: bizParamsStore.isPickingRemainRebuildEnabled()
        ? () => store.createRemainPickingBill()
        : undefined,
      refresh,
    };
  });
  // The steps follow from the stage, which is known only after the bill has loaded, hence the
  // order. `showStage` is not awaited, so the page appears without waiting for the user to answer
  // it.
  const { error, reload } = useLoaded(async () => {
    await store.draft.restoreAfter(() => store.loadDetail());
    void steps.showStage();
    return true;
  });

  // What `follow` returns is passed on to React as the cleanup of the effect.
  useEffect(() => store.draft.follow(), [store]);

  // The list of tasks shows how much has been picked.
  useEffect(() => () => void (isModified.current && refresh?.()), [refresh]);

  const camera = useCameraScan((code) => onCode(code, 'camera'));
  useScannerCodes((code) => {
    // The running save would lack the piece. Open dialogs need no refusal: they read the quantities when they are answered.
    if (toastMessage.getSnapshot()?.blocking) return scanFeedback.tooEarly();
    return onCode(code);
  });

  // Refuses a code before it touches any count: first for users who are not the picker, then for
  // bills that are not being picked.
  async function onCode(code: string, inputKind?: 'camera') {
    if (!store.isPicker) return refuseScan(t('_picking.notPicker', { name: info?.assignStaffName ?? '' }));
    if (store.stage !== 'picking') return refuseScan(t('scanCovered'));
    // Set before the count, since a scan may also confirm its row on the service. A refused code
    // sets it too, which costs no more than one needless refresh.
    isModified.current = true;
    // Awaited because the store sets `currentScanId` on the way, and the list below is moved to
    // that row. A code without a matching row leaves the id at the previous scan.
    await store.handleBarCodeByTip(code, inputKind);
    showRow<RenderRow>(
      list,
      (item) => item.type === 'sku' && item.detId === store.currentScanId,
      ({ type }) => type === 'spu',
    );
  }

  // Fills the quantities on this device only. They still have to be sent by confirming rows or by
  // `finish`.
  async function pickAll() {
    const openRows = store.rows.filter(({ simpleConfirmed }) => !simpleConfirmed);
    if (await askToConfirm(buildPickAllMessage(openRows, t('confirmAllPicked'), t))) store.pickAllGoods();
  }

  async function finish() {
    if (!(await askToConfirm(buildConfirmFinishMessage(store, t)))) return;
    // Read before the request, because the reload afterwards may change the totals it depends on.
    // The request and the step that follows must agree on the same answer.
    const isChoiceLeft = store.needReserveOrRemainChoice;
    const { ok } = await runWithLoading(() => store.confirmPickedSimple(isChoiceLeft), {
      success: t('operationDone'),
    });
    // Runs after success too, so that the stage is current. If this reload fails it is only
    // logged, and a successful request still leads on below.
    await store.resyncAfterFailure();
    // The response to a request that has been handled may have been lost.
    if (!ok && store.stage !== 'picked') return;
    refresh?.();
    steps.finish(isChoiceLeft);
  }

  // Asks first if the row is short: 7 of 10 brings up the question, 10 of 10 is confirmed
  // directly, and a row that was never counted is treated as 0.
  async function confirmRow({
    detId,
    styleCode,
    color,
    size,
    planNum: plan,
    __pickedNum: picked = 0,
  }: RowToPick) {
    const question = t('wms_picking_row_unfilled_confirm', { styleCode, color, size, plan, picked });
    if (picked < plan && !(await askToConfirm(question))) return;
    isModified.current = true;
    // Only the id is handed over. The store looks the row up again, since a reload during the
    // question replaces the row objects.
    await store.confirmDet(detId, 'manual');
  }

  function renderItem({ item }: { item: RenderRow }) {
    if (item.type === 'spu')
      return <PickingSpuHeaderCell item={item} onPress={() => store.toggleStyle(item.styleid)} />;
    const { data, detId, grouped } = item;
    return (
      <PickingNoLocDetailCell
        info={data}
        highlight={store.currentScanId === detId}
        isLocked={!store.isPicker || store.stage !== 'picking'}
        compact={grouped}
        rowConfirmEnabled={store.rowConfirmEnabled}
        onChange={(num) => store.updatePickNum(detId, num)}
        onConfirm={() => confirmRow(data)}
        onRevert={() => store.revertDet(detId)}
      />
    );
  }

  // Without a bill, the load status stands in for both waiting and failure. Once there is one, a
  // failed reload leaves the list on screen.
  function renderBody() {
    if (!info) return <LoadStatus error={error} onRetry={reload} />;
    // The list calls `renderItem` outside the tracking of this observer, so the store values that
    // the cells depend on are listed in `extraData`. A value missing there would leave visible
    // cells stale, such as the highlight after a scan.
    return (
      <>
        <View style={pageColumn}>
          {info.assignStaffName && !isPicker ? <PickerLine name={info.assignStaffName} /> : null}
          <PickingSummary
            totals={totals}
            facts={[punctuate`${t('recipient')}：${info.bizOwnerName}`]}
            statusTag={<PickingBillStatusTag flag={info.flag} flagName={info.flagName} />}
            infos={store.infos}
          />
        </View>
        <View style={styles.list}>
          <RecycledList
            ref={list}
            data={renderList}
            extraData={[store.currentScanId, stage, rowConfirmEnabled, isPicker]}
            keyExtractor={({ key }) => key}
            getItemType={itemTypeOf}
            renderItem={renderItem}
            ListEmptyComponent={EmptyView}
            contentContainerStyle={[pageColumn, scanRoom]}
          />
        </View>
      </>
    );
  }

  const isPending = stage === 'pending';
  const isPicking = stage === 'picking';
  const { allExpanded } = store;
  // The footer button ends the picking while the bill is being picked, and otherwise opens the
  // step of the current stage. During picking it needs the picker and at least one row; a pending
  // bill can be started from here by other users as well.
  return (
    <HeaderPage
      titleItem={t('_picking.title')}
      onGoBack={askBeforeLeaving(store)}
      rightItem={
        info && (
          <View style={styles.icons}>
            {store.foldEnabled && (
              <HeaderIcon
                name={allExpanded ? 'goods' : 'grid'}
                label={t(allExpanded ? '_picking.foldAll' : '_picking.unfoldAll')}
                onPress={() => (allExpanded ? store.collapseAll() : store.expandAll())}
              />
            )}
            {isPicking && isPicker && (
              <>
                <HeaderIcon name="zhengdanwancheng" label={t('_picking.pickAll')} onPress={pickAll} />
                <HeaderIcon name="scan" label={t('_scan.title')} onPress={camera.open} />
              </>
            )}
          </View>
        )
      }
      footer={
        info && (
          <FootBar underForm>
            <Button
              kind="main"
              disabled={stage === 'cancelled' || (isPicking && !(isPicker && store.rows.length))}
              text={t(isPending ? 'startPicking' : isPicking ? 'finishPicking' : '_picking.nextStep')}
              onPress={isPicking ? finish : steps.showStage}
            />
          </FootBar>
        )
      }
    >
      {renderBody()}
    </HeaderPage>
  );
});

export const PickingNoLocScreen = withLocalStore(PickingNoLoc, PickingNoLocStore);

/**
 * `flex: 1` gives the list the height left under the summary, and the bounded height lets it
 * render only the rows near the screen.
 */
const styles = StyleSheet.create({
  icons: { flexDirection: 'row' },
  list: { flex: 1 },
});
