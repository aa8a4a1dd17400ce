/*
 * Turns one sent bill into a `GoodsBillCard`: tags, detail lines and the actions that the type of
 * bill and the user's permissions allow. The system parameters and the print store are global,
 * while opening, voiding and printing waybills are left to the list through callbacks. Candidate
 * actions are collected with gaps where one doesn't apply, and the gaps are filtered out just
 * before drawing. A voided bill gets no actions at all.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import { useTheme } from '@client/base/theme/theme';
import type { SentBillRow } from '@client/contract/pickingBills';
import { PrintScene } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { PickingBillType, VerifyFlag } from '@client/contract/warehouse';
import { Tag } from '@client/vek-component/controls/Tag';
import { SystemParamsStore } from '@client/vek-component/params/SystemParamsStore';
import { observer } from 'mobx-react-lite';
import { getBillTypeName } from '../billTypes';
import { type HostPages, openLogistics } from '../host/openLogistics';
import { shareETicket } from '../host/shareETicket';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import { getVerifyInfoRows, VerifyConfig } from '../verifyInfo';
import { type CardAction, GoodsBillCard } from './GoodsBillCard';
import type { SendPermission } from './sendRights';

interface HasSendGoodsListCellProps {
  bill: SentBillRow;
  permission: SendPermission;
  host: HostPages;
  onOpen(): void;
  /**
   * The cell asks nothing before calling this, so the question to the user is up to the caller.
   */
  onCancel(): unknown;
  /**
   * Takes the id of the picking bill, not `billId` of the sent bill.
   */
  onPrintWaybill(pickingBillId: Id): void;
  refresh(): void;
}

/** A sent bill. A voided one can only be opened. */
export const HasSendGoodsListCell = observer(function HasSendGoodsListCell(props: HasSendGoodsListCellProps) {
  const { bill, permission, host, onOpen, onCancel, onPrintWaybill, refresh } = props;
  const { colors } = useTheme();
  const printStore = useGlobalData(VAVUzoStore);
  const params = useGlobalData(SystemParamsStore);
  const { billId, billType, pickingBillId, bizOwnerId, bizOwnerName, address, hasLogisFlag } = bill;
  // The conversion lets both 1 and "1" count as voided.
  const isVoided = Number(bill.invalidFlag) === 1;
  // Decides whether the logistics and waybill actions are offered.
  const isParcel = billType === PickingBillType.Order;
  // May yield nothing, in which case the two lines about the check are left out below.
  const verifyInfo = getVerifyInfoRows({
    verifyStep: params.wmsDeliverVerifyStep,
    hasSendScanVerifyEnabled: params.hasSendScanVerifyEnabled,
    item: bill,
  });
  const { verified, notVerify } = VerifyFlag;
  // Any flag other than `verified`, a missing one included, shows the tag for goods not checked.
  const verifyTag = VerifyConfig[Number(bill.verifyFlag) === verified ? verified : notVerify];

  // The order matters, since the card shows the first two and a "more" button once there are over
  // three. An order with all permissions has six: checking and logistics stay visible, and four go
  // to the menu. Any other type without permissions keeps just the delivery print.
  const actions: (CardAction | false | undefined)[] = [
    permission.checkGoodsPermission && {
      title: i18n.t('goodsCheck'),
      icon: 'check',
      // `refresh` goes along so that the form can have this list reloaded.
      onPress: () => host.navigation.navigate('CheckGoodsOnLogisticForm', { id: billId, refresh }),
    },
    isParcel && {
      title: i18n.t(hasLogisFlag === 1 ? 'viewLogistics' : '_table.FillLogis'),
      icon: 'truck',
      // The recipient's fields are passed under the names that `openLogistics` takes.
      onPress: () =>
        openLogistics(
          { billId, dwid: bizOwnerId, customerName: bizOwnerName, addr: address, hasLogisFlag },
          host,
        ),
    },
    {
      title: i18n.t('printDeliveryOrPicking'),
      icon: 'print',
      // `isPrintAll` bypasses the user's print settings. Waybills have their own action and are
      // excluded, so no logistics company has to be chosen here: an order gives box labels and
      // tickets, other types give tickets.
      onPress: () =>
        printStore.printPickingBill({
          pickingBillId,
          billType,
          isPrintAll: true,
          exculudePrintScenes: [PrintScene.express],
          navigation: host.navigation,
        }),
    },
    isParcel && {
      title: i18n.t('_logistics.print'),
      icon: 'print',
      onPress: () => onPrintWaybill(pickingBillId),
    },
    permission.shareSendGoodsOrderPermission && {
      title: i18n.t('share'),
      icon: 'share',
      // The parameter is read on the press, not when the action is built.
      onPress: () => shareETicket(bill, params.useSaleSeparate),
    },
    permission.cancelSendOrderPermission && {
      title: i18n.t('void'),
      icon: 'delete',
      onPress: onCancel,
    },
  ];

  // The tags exclude each other: a voided bill shows that it is voided instead of its check
  // status. The remark takes a line only if there is one.
  return (
    <GoodsBillCard
      owner={bizOwnerName}
      billNo={bill.billNo}
      num={bill.totalNum}
      tags={
        <>
          {isVoided && <Tag size="small" title={i18n.t('deliveryVoided')} color={colors.dangerColor} />}
          {!isVoided && <Tag size="small" title={verifyTag.name} color={verifyTag.color} />}
        </>
      }
      infos={[
        { title: i18n.t('pickingList'), value: bill.pickingBillNo },
        { title: i18n.t('billType'), value: getBillTypeName(billType) },
        { title: i18n.t('shopField'), value: bill.shopName },
        { title: i18n.t('pickingStaff'), value: bill.assignStaffNames },
        {
          title: i18n.t('updatedTime'),
          value: dateUtil.stringFromDate(bill.optime, dateUtil.shortDayFormatter),
          width: 'full',
        },
        ...(verifyInfo
          ? [
              { title: i18n.t('hasSendVerifyTime'), value: verifyInfo.verifyTime },
              { title: i18n.t('hasSendVerifyStaff'), value: verifyInfo.verifyStaff },
            ]
          : []),
        ...(bill.remark
          ? [{ title: i18n.t('remark'), value: bill.remark, width: 'full', numberOfLines: 2 }]
          : []),
      ]}
      actions={isVoided ? [] : actions.filter((action) => action !== false && action !== undefined)}
      onPress={onOpen}
    />
  );
});
