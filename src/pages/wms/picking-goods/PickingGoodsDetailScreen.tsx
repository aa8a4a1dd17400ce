import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { toError } from '@client/platform/crash-report/toError';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RecycledList } from '@client/vek-component/list/RecycledList';
import { showRow } from '@client/vek-component/list/showRow';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { SEND_FLAG_CONFIG } from '@client/vek-wms-modules/orderStatus';
import { showChangedSkuResultModal } from '@client/vek-wms-modules/waiting-picking/showChangedSkuResultModal';
import type { FlashListRef } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PickingStatusTag } from '../picking/PickingStatusTag';
import { showModifyPickerModal } from '../picking/showModifyPickerModal';
import { buildPickAllMessage } from './confirmFinish';
import { type LocationItem, locationItems } from './locationItems';
import { PickerLine } from './PickerLine';
import { PickingDetailListCell } from './PickingDetailListCell';
import { PickingLocatSectionHeader } from './PickingLocatSectionHeader';
import { isOpenRow, namesOf, type PickingRow, PickingStore, rowIdOf } from './PickingStore';
import { PickingSummary } from './PickingSummary';
import { PickingWarehouse } from './PickingWarehouse';
import { totalsOf } from './pickedRows';
import { refuseScan } from './refuseScan';
import { useCameraScan } from './useCameraScan';
import { usePickingSteps } from './usePickingSteps';
import { useScanRoom } from './useScanRoom';

const SLOW_MS = 5000;

function showChangedSku({
  fileid,
  styleCode,
  styleName,
  planNum,
  color,
  size,
  origColorAndSize,
}: PickingRow) {
  const change = { chgNum: planNum, color, size, __preColorName: origColorAndSize };
  void showChangedSkuResultModal({
    changeSkus: { skuInfo: { fileid, code: styleCode, name: styleName }, dataList: [change] },
  });
}

/** Picks a task location by location. */
const PickingGoodsDetail = observer(function PickingGoodsDetail({
  route: { params },
}: ScreenProps<'VAVUzo_PickingGoodsDetail'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const scanRoom = useScanRoom();
  const store = useLocalStore<PickingStore>();
  const permissions = useGlobalData(PermissionSvc);
  const list = useRef<FlashListRef<LocationItem>>(null);
  const isModified = useRef(false);
  const isAsking = useRef(false);
  const { info, stage, totals, bizParamsStore } = store;
  const { waveId, refresh } = params;
  store.routeParams = params;

  const steps = usePickingSteps(() => {
    const { stage, isReserved, totals, info } = store;
    const sendState = info ? SEND_FLAG_CONFIG[info.sendFlag].name : '';
    return {
      stage,
      isReserved,
      totals,
      waveId,
      billType: info?.billType,
      billIds: info?.billIds ?? '',
      billNos: info?.pickingBillNos ?? '',
      sentQuestion: punctuate`${t('taskStatusPrefix')}${sendState}，${t('viewDeliverySuffix').trim()}`,
      isAutoStart: params.isAutoStartPicking,
      printRequest: {
        printType: PrintType.PickingBillByWave_WMS,
        param: {
          jsonParam: { pickingWaveId: waveId, pickingBillIds: splitIds(info?.billIds) },
          printWavePackage: bizParamsStore.isSupportPrintPickPackage,
        },
      },
      start: () => store.startPicking(),
      load: () => store.loadDetail(true),
      reserve: () => store.confirmReservePickingWave(),
      sendOut: (passed) => store.confirmStockOutByWave(passed),
      refresh,
    };
  });
  const { error, reload } = useLoaded(async () => {
    await store.draft.restoreAfter(() => store.loadDetail(true));
    void steps.showStage();
    return true;
  });

  useEffect(() => store.draft.follow(), [store]);

  // The list of tasks shows how much has been picked.
  useEffect(() => () => void (isModified.current && refresh?.()), [refresh]);

  const camera = useCameraScan(onCode);
  useScannerCodes(onCode);

  async function confirm(rows: readonly PickingRow[]) {
    if (!rows.length) return toast.show(t('chooseGoodsFirst'));
    isModified.current = true;
    const timer = setTimeout(() => toast.loading(), SLOW_MS);
    let hasEnded = false;
    try {
      hasEnded = await store.confirmPickCount(rows);
    } catch (failure) {
      alertHelper.alert(toError(failure), resync);
    } finally {
      clearTimeout(timer);
      toast.dismissLoading();
    }
    if (!hasEnded) return;
    camera.close();
    steps.finish();
    // The service names the new state.
    await store.loadDetail().catch(() => {});
  }

  /** The service may have recorded the rows although its response was lost. */
  async function resync() {
    await store.loadDetail().catch(() => {});
    if (store.stage === 'picking') return;
    camera.close();
    await steps.showStage();
  }

  /** Scans are refused until the answer: one that completes a row would confirm it and go on behind the question. */
  async function ask(question: string) {
    isAsking.current = true;
    const isConfirmed = await askToConfirm(question);
    isAsking.current = false;
    return isConfirmed;
  }

  async function onCode(code: string) {
    if (isAsking.current) return refuseScan(t('scanCovered'));

    const parsed = await store.scanDataSvc.parseCode({ code });
    if (parsed.type === 'pickingOrder') {
      const found = store.findPickingBill(parsed.info.pickingOrderId ?? '');
      return 'text' in found ? refuseScan(found.text) : show(found);
    }
    if (!store.isPicker) return refuseScan(t('_picking.notPicker', { name: info?.assignStaffName ?? '' }));
    if (store.stage !== 'picking') return refuseScan(t('scanCovered'));
    const row = await store.handleScanCode(code);
    if (!row) return;
    show(row);
    // The question may have opened while the code was looked up.
    if (!isAsking.current && isOpenRow(row) && row.__pickedNum === row.planNum) await confirm([row]);
  }

  async function confirmRow(row: PickingRow) {
    const { styleCode, color, size, planNum: plan, __pickedNum: picked = 0 } = row;
    const question = t('wms_picking_row_unfilled_confirm', { styleCode, color, size, plan, picked });
    if (picked >= plan || (await ask(question))) await confirm([row]);
  }

  async function pickAll() {
    const { openLocations } = store;
    const openRows = store.rows.filter(isOpenRow);
    const question =
      openLocations.length > 1
        ? t('_picking.pickAllAt', { names: namesOf(openLocations) })
        : t('confirmAllPicked');
    if (!(await ask(buildPickAllMessage(openRows, question, t)))) return;
    store.setAllPickOut();
    await confirm(store.rows.filter(isOpenRow));
  }

  const changeRow = (change: () => Promise<void>) =>
    runWithLoading(async () => {
      await change();
      isModified.current = true;
      await store.loadDetail();
    });

  async function replan(row: PickingRow) {
    const question = [
      t('_picking.askOtherLocation'),
      ...(row.__pickedNum ? [t('_picking.putCountedBack')] : []),
    ];
    if (await ask(question.join('\n'))) await changeRow(() => store.regenPicking(row));
  }

  const canChangePicker =
    (stage === 'pending' || stage === 'picking') &&
    permissions.hasPermission(permissionMap.warehouse.picking.assignPicker.id);

  async function changePicker() {
    if (!info) return;
    if (store.hasChanges && !(await ask(t('_picking.changePickerQuestion')))) return;
    showModifyPickerModal({
      waveId,
      initialStaff: { id: info.assignStaffId, name: info.assignStaffName },
      onSuccess() {
        void runWithLoading(() => store.loadDetail());
        refresh?.();
      },
    });
  }

  const { locatFlatMode, currentLocation } = store;
  const shown = locatFlatMode ? (info?.locats ?? []) : currentLocation ? [currentLocation] : [];
  const items = locationItems(shown, locatFlatMode);

  function show(row: PickingRow) {
    showRow<LocationItem>(
      list,
      (item) => item.type === 'row' && item.row === row,
      ({ type }) => type === 'style',
    );
  }

  const canPutOn = bizParamsStore.isWmsPickingWithLocatOn();
  const isLocked = !store.isPicker || stage !== 'picking';

  function renderItem({ item }: { item: LocationItem }) {
    if (item.type === 'location') {
      const { locat } = item;
      return (
        <PickingLocatSectionHeader locat={locat} isCurrent={locat === currentLocation} canPutOn={canPutOn} />
      );
    }
    if (item.type === 'style') return <StyleItem rows={item.rows} />;
    const { row } = item;
    return (
      <PickingDetailListCell
        info={row}
        disable={isLocked}
        bgHighlight={store.currentScanId === rowIdOf(row)}
        showsBill={Number(info?.billCount) > 1}
        isScanOnly={bizParamsStore.wmsOnlyScanInput()}
        onChange={(num) => store.updatePickNum(row, num)}
        onConfirm={() => confirmRow(row)}
        onRevert={() => changeRow(() => store.revertPickStatus(row))}
        regenPicking={() => replan(row)}
        onPressChanged={() => showChangedSku(row)}
      />
    );
  }

  function renderBody() {
    if (!info) return <LoadStatus error={error} onRetry={reload} />;
    return (
      <>
        <View style={pageColumn}>
          {info.assignStaffName ? (
            <PickerLine name={info.assignStaffName} onPress={canChangePicker ? changePicker : undefined} />
          ) : null}
          <PickingSummary
            totals={totals}
            facts={[punctuate`${t('orderCount')}：${info.billCount}`, info.customerName]}
            statusTag={<PickingStatusTag flag={info.flag} flagName={info.flagName} />}
            infos={store.infos}
            tips={info.tips}
          />
          {!locatFlatMode && currentLocation && (
            <PickingWarehouse
              currentLocation={currentLocation}
              locationList={info.locats}
              canPutOn={canPutOn}
              onChange={(locat) => store.setCurrentLocation(locat)}
            />
          )}
        </View>
        <View style={styles.list}>
          <RecycledList
            // Another location starts at its top.
            key={locatFlatMode ? undefined : currentLocation?.id}
            ref={list}
            data={items}
            keyExtractor={({ key }) => key}
            getItemType={({ type }) => type}
            renderItem={renderItem}
            stickyHeaderIndices={items.flatMap(({ type }, index) => (type === 'location' ? [index] : []))}
            ListEmptyComponent={EmptyView}
            contentContainerStyle={[pageColumn, scanRoom]}
          />
        </View>
      </>
    );
  }

  const canPickAll = stage === 'picking' && store.isPicker && !bizParamsStore.wmsOnlyScanInput();
  const isPending = stage === 'pending';
  const isOver = stage === 'picked' || stage === 'sent';
  return (
    <HeaderPage
      titleItem={t('_picking.title')}
      onGoBack={askBeforeLeaving(store)}
      rightItem={
        info && (
          <View style={styles.icons}>
            <HeaderIcon
              name={locatFlatMode ? 'goods' : 'grid'}
              label={t(locatFlatMode ? '_picking.oneLocation' : '_picking.allLocations')}
              onPress={() => store.setLocatFlatMode(!locatFlatMode)}
            />
            {stage === 'picking' && <HeaderIcon name="scan" label={t('_scan.title')} onPress={camera.open} />}
          </View>
        )
      }
      footer={
        (canPickAll || isPending || isOver) && (
          <FootBar underForm>
            <Button
              kind="main"
              text={t(isPending ? 'startPicking' : isOver ? '_picking.nextStep' : '_picking.pickAll')}
              onPress={canPickAll ? pickAll : steps.showStage}
            />
          </FootBar>
        )
      }
    >
      {renderBody()}
    </HeaderPage>
  );
});

const StyleItem = observer(function StyleItem({ rows }: { rows: readonly PickingRow[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { fileid, imgUrls, styleCode, styleName } = rows[0]!;
  const { actualNum, planNum } = totalsOf(rows);
  return (
    <View style={styles.style}>
      <StyleHead
        picture={{ docIDs: fileid, urls: imgUrls }}
        code={styleCode}
        name={styleName}
        facts={[punctuate`${t('picked')}：${actualNum}/${planNum}`]}
      />
    </View>
  );
});

export const PickingGoodsDetailScreen = withLocalStore(PickingGoodsDetail, PickingStore);

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    icons: { flexDirection: 'row' },
    list: { flex: 1 },
    style: {
      marginTop: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
