/*
 * Shows picked goods and lets the user send them one by one, combine them in a dialog, or merge
 * the checked ones. The local `PendingSendStore` holds the rows, the chosen tab and the checked
 * rows, which decide what the foot of the page offers. Sending a single bill and sending through
 * the dialog both end in `goOn`, which hands the result to the follow-up for printing and
 * logistics. Print settings come from the global `VAVUzoStore`, so they are shared with other
 * pages.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import type { PickingBillRow } from '@client/contract/pickingBills';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { Radio } from '@client/vek-component/controls/Radio';
import { GlobalData } from '@client/vek-component/provider/GlobalData';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { showCombineSendModal } from '../combine/showCombineSendModal';
import { useHostPages } from '../host/useHostPages';
import { VAVUzoStore } from '../printing/VAVUzoStore';
import { afterDeliverPrintOrLogis, type SentGoods } from './afterDelivery';
import { PendingSendStore, SendListTab } from './PendingSendStore';
import { SendGoodsListCell } from './SendGoodsListCell';
import type { SendListParams } from './SendListStore';
import { SendListView } from './SendListView';
import type { SendPermission } from './sendRights';
import { useWaybillPrint } from './useWaybillPrint';

interface PendingSendProps {
  bizParams: SendListParams;
  /**
   * Passed on to the rows; `sendGoodsPermission` also decides whether the foot is shown.
   */
  permission: SendPermission;
  /** Joined by ",". The list first shows only these. */
  pickingBillNos?: string;
  /** Where deliveries are separate, orders can be picked too. */
  allowOrderSwitch?: boolean;
}

/** The list of picked goods, from which they are sent. */
export const PendingSend = withLocalStore(
  observer(function PendingSend(props: PendingSendProps) {
    const { bizParams, permission, pickingBillNos, allowOrderSwitch } = props;
    const store = useLocalStore<PendingSendStore>();
    // Runs on the first render, before the list is drawn, and not again when the props change.
    useState(() => store.start(bizParams, pickingBillNos));
    // Depends on the store alone, so a later change of `bizParams.invId` doesn't load the
    // parameters again.
    useEffect(() => {
      void store.loadShopParams(bizParams.invId);
      void store.preselectShop(GlobalData.provider?.userInfo?.invId);
    }, [store]);
    const vavUzoStore = useGlobalData(VAVUzoStore);
    const host = useHostPages(bizParams.onCallClient);
    const printWaybill = useWaybillPrint(host.navigation);

    // `needLogisByDliver` is read when goods have been sent, not on render, so a parameter that
    // was loaded in the meantime counts.
    const goOn = (sent: SentGoods, onLeave?: () => unknown) =>
      afterDeliverPrintOrLogis(sent, { needLogis: store.needLogisByDliver, vavUzoStore, host, onLeave });

    // Takes over the shops and dates chosen in the list, but not the checked rows: with rows
    // checked, the merge button stands in place of this one.
    const handleClickConfirm = () =>
      showCombineSendModal({
        invId: bizParams.invId ?? '',
        shopIds: store.selectedShopIds,
        allowOrderSwitch,
        timeStart: store.date?.start,
        timeEnd: store.date?.end,
        onSuccess: goOn,
      });

    async function handleClickSendGoods(bill: PickingBillRow) {
      // `id` is the picking bill. The id of the delivery doesn't exist yet and comes from the
      // confirmation below.
      const { id, billNo, billType, bizOwnerId: dwid, bizOwnerName: customerName, address: addr } = bill;
      if (!(await askToConfirm(i18n.t('confirmSendGoods', { billNo })))) return;
      const billId = await store.pickingBillConfirmDeliver(bill);
      // Without an id there is no delivery to follow up, so neither printing nor logistics are
      // started.
      if (billId) goOn({ billId, pickingBillId: id, billType, dwid, customerName, addr });
    }

    // The check marks depend on `checkedRows` while the row data stay the same, hence `extraData`.
    // `includes` compares objects, so a checked row must be the very object in the list, not a
    // copy with the same id. The foot is missing without the permission to send and on the
    // completed tab. With three rows checked it shows the merge button with "(3)", with none the
    // button for the combining dialog.
    return (
      <View style={styles.page}>
        <SendListView
          store={store}
          saveKey={ListFilterSaveKey.SendGoodsList_PendingSend}
          extraData={store.checkedRows}
          keyOf={({ id }: PickingBillRow) => id}
          renderRow={(row: PickingBillRow) => (
            <SendGoodsListCell
              bill={row}
              permission={permission}
              host={host}
              isChecked={store.checkedRows.includes(row)}
              onCheck={() => store.checked.toggle(row)}
              onSend={() => handleClickSendGoods(row)}
              onPrintWaybill={printWaybill}
              refresh={() => void store.reload()}
            />
          )}
        >
          <Radio datas={store.options} onSelectChanged={({ key }) => store.setSelecteKey(key)} />
        </SendListView>
        {permission.sendGoodsPermission && store.selecteKey !== SendListTab.completed && (
          <View style={styles.foot}>
            {store.checkedRows.length > 0 ? (
              <ActionButton
                size="large"
                title={`${i18n.t('merge_only')} (${store.checkedRows.length})`}
                onPress={() => store.mergePickingBillBatch()}
              />
            ) : (
              <ActionButton size="large" title={i18n.t('_sendGoods.combine')} onPress={handleClickConfirm} />
            )}
          </View>
        )}
      </View>
    );
  }),
  PendingSendStore,
);

/**
 * Uses no theme colors, so one sheet for the module is enough. `flex: 1` gives the page the full
 * height, with the foot below the list.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  foot: { padding: 10 },
});
