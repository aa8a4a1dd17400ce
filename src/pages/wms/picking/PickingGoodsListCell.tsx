import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { BillType } from '@client/contract/BillType';
import { permissionMap } from '@client/contract/permissions';
import type { PickingTaskRow } from '@client/contract/pickingTasks';
import { PickingWaveFlag, SendFlag } from '@client/contract/warehouse';
import type { InfoItem } from '@client/vek-component/layout/InfoRow';
import { GoodsBillCard } from '@client/vek-wms-modules/send-goods/GoodsBillCard';
import { WmsDeliverApi } from '@client/vek-wms-modules/WmsDeliverApi';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import { PickingStatusTag } from './PickingStatusTag';
import type { PickingTabKey } from './pickingTabs';
import { showModifyPickerModal } from './showModifyPickerModal';
import { labelsOf, loadTaskGoods } from './taskLabels';

interface PickingGoodsListCellProps {
  item: PickingTaskRow;
  tab: PickingTabKey;
  onCancelBill(pickingBillId: string): unknown;
  gotoDetail(isAutoStart: boolean): void;
  refresh(): void;
}

const timeOf = (time: string) => dateUtil.stringFromDate(time, dateUtil.shortDayFormatter);

function infosOf(task: PickingTaskRow, tab: PickingTabKey): InfoItem[] {
  const { t } = i18n;
  const { orderSellers, assignStaffName, createStaffName, createoptime, optime, billRemark, remark } = task;
  const remarks = [billRemark, remark].filter(Boolean).join(',');
  const items: InfoItem[] = [
    { title: t('salesperson'), value: orderSellers },
    { title: t('pickingStaff'), value: assignStaffName },
    ...(tab === 'pending'
      ? []
      : [
          { title: t('creator'), value: createStaffName },
          { title: t('processedAt'), value: timeOf(optime), width: 'full' as const },
        ]),
    { title: t('recordedAt'), value: timeOf(createoptime), width: 'full' },
    { title: t('note'), value: remarks, width: 'full', numberOfLines: 3 },
  ];
  return items.filter(({ value }) => value);
}

/** A picking task, with what can be done in its state. */
export function PickingGoodsListCell({ item, tab, refresh, ...props }: PickingGoodsListCellProps) {
  const { t } = i18n;
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  const permissions = useGlobalData(PermissionSvc);
  const isWmsMode = useGlobalData(BizParamsStore).isWmsMode();
  const { id: waveId, billIds, flag, sendFlag = SendFlag.Unshipped, mergedFlag, planNum } = item;
  const isOpen = [PickingWaveFlag.Pending, PickingWaveFlag.Picking].includes(flag);
  const canChangePicker =
    isOpen && permissions.hasPermission(permissionMap.warehouse.picking.assignPicker.id);
  const isUnsent = sendFlag === SendFlag.Unshipped;
  const isHeld = flag !== PickingWaveFlag.Cancelled && sendFlag !== SendFlag.Fully;

  async function handlePrintBarCode() {
    const { value: goods } = await runWithLoading(() => loadTaskGoods(item, isWmsMode));
    if (goods) openBillLabels(printSvc, navigation, { skus: labelsOf(goods), billType: BillType.transterIn });
  }

  async function cancel() {
    const question = t(isUnsent ? '_picking.cancelQuestion' : '_picking.cancelRestQuestion');
    if (await askToConfirm(question)) await props.onCancelBill(billIds);
  }

  function modifyPicker() {
    const { assignStaffId: id, assignStaffName: name } = item;
    showModifyPickerModal({ waveId, initialStaff: name ? { id, name } : undefined, onSuccess: refresh });
  }

  async function cancelMerge() {
    if (!(await askToConfirm(t('picking_cancel_merge_confirm')))) return;
    const { ok } = await runWithLoading(() =>
      WmsDeliverApi.cancelMergePickingBill({ jsonParam: { pickingBillId: billIds } }),
    );
    if (ok) refresh();
  }

  return (
    <GoodsBillCard
      owner={item.customerName || item.shopNames}
      billNo={item.billNo}
      num={planNum}
      tags={<PickingStatusTag flag={flag} flagName={item.flagName} />}
      infos={infosOf(item, tab)}
      actions={[
        ...(flag === PickingWaveFlag.Pending
          ? [
              {
                title: t('startPicking'),
                icon: 'kaishijianhuo' as const,
                onPress: () => props.gotoDetail(true),
              },
            ]
          : []),
        ...(canChangePicker
          ? [{ title: t('_picking.changePicker'), icon: 'customer' as const, onPress: modifyPicker }]
          : []),
        { title: t('printBarcode'), icon: 'print' as const, onPress: handlePrintBarCode },
        ...(isHeld ? [{ title: t('_picking.cancel'), icon: 'delete' as const, onPress: cancel }] : []),
        ...(isHeld && isUnsent && (mergedFlag === undefined || Number(mergedFlag) === 1)
          ? [{ title: t('_sendGoods.separate'), icon: 'hebing-wmspro' as const, onPress: cancelMerge }]
          : []),
      ]}
      onPress={() => props.gotoDetail(false)}
    />
  );
}
