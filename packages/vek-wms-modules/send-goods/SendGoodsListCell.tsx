/*
 * Shows one picking bill as a card, with its state, details and the actions that its state and the
 * user's rights allow. The bill's flag decides on sending and checking, while the flags for
 * reserving and merging decide on further actions. Sending and waybills are left to callbacks of
 * the list, whereas printing goes through a shared store and other pages open through the host's
 * navigation. Actions that may change the bill get the refresh callback, so that the list can
 * follow.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { useTheme } from '@client/base/theme/theme';
import type { PickingBillRow } from '@client/contract/pickingBills';
import { PrintScene } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, PickingBillType, ReserveFlagEnum } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import { getBillTypeName } from '../billTypes';
import type { HostPages } from '../host/openLogistics';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import { type CardAction, GoodsBillCard } from './GoodsBillCard';
import { mergeOrderAndWaveRemark } from './mergeOrderAndWaveRemark';
import { PickingStatusTag } from './PickingStatusTag';
import type { SendPermission } from './sendRights';
import { showViewSubPickingOrderInfoModal } from './showViewSubPickingOrderInfoModal';

interface SendGoodsListCellProps {
  bill: PickingBillRow;
  permission: SendPermission;
  host: HostPages;
  isChecked: boolean;
  onCheck(): void;
  onSend(): unknown;
  onPrintWaybill(pickingBillId: Id): void;
  refresh(): void;
}

/** Unless the response has the flag, and says that it is off. */
const mayBeOn = (flag?: number) => flag === undefined || flag === 1;

/** A picking bill that can be sent, or that was sent. */
export function SendGoodsListCell(props: SendGoodsListCellProps) {
  const { bill, permission, host, isChecked, onCheck, onSend, onPrintWaybill, refresh } = props;
  const { colors } = useTheme();
  const printStore = useGlobalData(VAVUzoStore);
  const { id, billType, flag, waveId } = bill;
  const { navigation } = host;
  // Governs sending, the goods check and the check box alike, so a bill that was sent already
  // offers none of them.
  const isToSend = flag === PickingBillFlag.Picked;
  // Stricter than mayBeOn: if the response lacks the flag, the tag is left out although the action
  // for printing reserved goods stays.
  const isReserved = bill.reserveFlag === ReserveFlagEnum.Reserved;
  const remark = mergeOrderAndWaveRemark(bill.remark, bill.waveRemark);

  // A condition that fails leaves false or undefined in its place, which is filtered out before
  // the card gets the list. The order here is the order in which the card receives the actions.
  const actions: (CardAction | false | undefined)[] = [
    isToSend &&
      permission.sendGoodsPermission && { title: i18n.t('deliverGoods'), icon: 'truck', onPress: onSend },
    isToSend &&
      permission.checkGoodsPermission && {
        title: i18n.t('goodsCheck'),
        icon: 'check',
        // The refresh callback travels as a route parameter, so that the form can update the list
        // behind it.
        onPress: () => navigation.navigate('VAVUzo_CheckGoodsForm', { id, refresh }),
      },
    {
      title: i18n.t('printDeliveryOrPicking'),
      icon: 'print',
      onPress: () =>
        printStore.printPickingBill({ pickingBillId: id, billType, isPrintAll: true, navigation }),
    },
    billType === PickingBillType.Order && {
      title: i18n.t('_logistics.print'),
      icon: 'print',
      // The id is passed explicitly, because the callback is shared by the rows and does not know
      // which bill was pressed.
      onPress: () => onPrintWaybill(id),
    },
    mayBeOn(bill.reserveFlag) &&
      permission.printReserveGoodsPermission && {
        title: i18n.t('_sendGoods.printReserved'),
        icon: 'print',
        // The store takes a list of bills, so this single one is wrapped. The refresh runs by way
        // of onPrinted, not right after the press.
        onPress: () =>
          printStore.printReverseBill({
            pickingBillIds: [id],
            waveId,
            printScenes: [PrintScene.eTicket, PrintScene.boxLabel],
            navigation,
            onPrinted: refresh,
          }),
      },
    mayBeOn(bill.mergedFlag) && {
      title: i18n.t('_sendGoods.mergedLists'),
      icon: 'bill',
      // Offered unless mergedFlag is present and differs from 1. With 0 the action disappears;
      // with no flag in the response it stays.
      onPress: () => showViewSubPickingOrderInfoModal({ pickingOrder: bill, onSuccess: refresh }),
    },
  ];

  // The tip appears when less was picked than planned: 8 of 10 gives a tip, 10 of 10 gives none.
  // Address and remark are added only if they have text, so no empty rows arise. Leaving onCheck
  // undefined tells the card that this bill cannot be chosen, either because it is not waiting to
  // be sent or because the user may not send.
  return (
    <GoodsBillCard
      owner={bill.bizOwnerName}
      billNo={bill.billNo}
      num={bill.totalActualNum}
      tags={
        <>
          <PickingStatusTag flag={flag} />
          {isReserved && <Tag size="small" title={i18n.t('reservedTag')} color={colors.blueColor} />}
        </>
      }
      infos={[
        { title: i18n.t('billType'), value: getBillTypeName(billType), width: 'full' },
        ...(bill.address
          ? [{ title: i18n.t('address'), value: bill.address, width: 'full', numberOfLines: 2 } as const]
          : []),
        { title: i18n.t('shopField'), value: bill.shopName },
        { title: i18n.t('pickingStaff'), value: bill.assignStaffName },
        {
          title: i18n.t('updatedTime'),
          value: dateUtil.stringFromDate(bill.optime, dateUtil.shortDayFormatter),
          width: 'full',
        },
        ...(remark ? [{ title: i18n.t('remark'), value: remark, width: 'full', numberOfLines: 2 }] : []),
      ]}
      tip={
        bill.totalActualNum < bill.totalPlanNum
          ? i18n.t('_sendGoods.pickedLess', { picked: bill.totalActualNum, planned: bill.totalPlanNum })
          : undefined
      }
      actions={actions.filter((action) => action !== false && action !== undefined)}
      isChecked={isChecked}
      onCheck={isToSend && permission.sendGoodsPermission ? onCheck : undefined}
      onPress={() => navigation.navigate('VAVUzo_PickingOrderDetail', { id })}
    />
  );
}
