/*
 * Shows the bills that sent picked goods and connects the list with voiding, the detail page,
 * waybill printing and scanned codes. The local `HasSendStore` holds the rows and filters; it is
 * started during the first render, and the rows and the scan handler then work through it. Voiding
 * from a row and from the detail page takes the same path, `voidBill`, so both ask the user in the
 * same way.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import type { SentBillRow } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { isZandroStandaloneApp } from '@client/vek-component/params/SystemParamsStore';
import { usePDAScan } from '@client/vek-component/scan/usePDAScan';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import type { SendGoodsDetailParams } from '../goods-detail/SendGoodsDetailParams';
import { useHostPages } from '../host/useHostPages';
import { HasSendGoodsListCell } from './HasSendGoodsListCell';
import { HasSendStore, needConfirmVoidBySentExpress } from './HasSendStore';
import { handleHasSendScan } from './handleHasSendScan';
import type { SendListParams } from './SendListStore';
import { SendListView } from './SendListView';
import type { SendPermission } from './sendRights';
import { useWaybillPrint } from './useWaybillPrint';

/**
 * Taken from `cancelBill`, so a caller needs just the fields used for voiding and not a whole row.
 */
type VoidedBill = Parameters<HasSendStore['cancelBill']>[0];

interface HasSendProps {
  bizParams: SendListParams;
  permission: SendPermission;
  /** Joined by ",". The list first shows what was sent for these picking bills. */
  pickingBillNos?: string;
}

/** The list of sent goods. */
export const HasSend = withLocalStore(
  observer(function HasSend({ bizParams, permission, pickingBillNos }: HasSendProps) {
    const store = useLocalStore<HasSendStore>();
    // The initializer of `useState` runs on the first render, before the list is drawn. Later
    // changes of the props don't start the store again.
    useState(() => store.start(bizParams, pickingBillNos));
    useEffect(() => void store.loadAccessShops(), [store]);
    const host = useHostPages(bizParams.onCallClient);
    const printWaybill = useWaybillPrint(host.navigation);
    const refresh = () => void store.reload();

    /** The store itself asks if the logistics are filled in. */
    async function voidBill(bill: VoidedBill) {
      // Exactly one question is asked. With `hasLogisFlag` 1 this is true and `cancelBill` asks;
      // with another value the question comes from the next line.
      const isAsked = needConfirmVoidBySentExpress(bill.hasLogisFlag);
      // Resolves to false if the user declines, otherwise to the result of `cancelBill`.
      return (isAsked || (await askToConfirm(i18n.t('confirmVoidDelivery')))) && store.cancelBill(bill);
    }

    function gotoDetail(id: Id) {
      // The detail page gets `voidBill` itself, so a bill voided there goes through this list's
      // store. Permissions may be unset and are turned into plain booleans.
      const params: SendGoodsDetailParams = {
        id,
        onCancelBill: voidBill,
        permission: {
          sendGoodsCancel: Boolean(permission.cancelSendOrderPermission),
          sendGoodsShare: Boolean(permission.shareSendGoodsOrderPermission),
        },
      };
      host.navigation.navigate('VAVUzo_SendGoodsDetail', params);
    }

    const { hasSendScanVerifyEnabled, wmsDeliverVerifyStep } = store.systemParamsStore;
    usePDAScan(({ code }) => {
      if (!code) return;
      // Scans count only in the standalone app and with the system parameter on;
      // `handleHasSendScan` is told so through `enabled`.
      return handleHasSendScan(code, {
        enabled: isZandroStandaloneApp() && hasSendScanVerifyEnabled,
        verifyStep: wmsDeliverVerifyStep,
        hasPermission: Boolean(permission.checkGoodsPermission),
        navigation: host.navigation,
        refresh,
        // Replaces what the list shows, and tells the handler whether a bill was found.
        search: (number) => store.searchNumber(number),
        openDetail: gotoDetail,
      });
    });

    return (
      <SendListView
        takesCodes
        store={store}
        saveKey={ListFilterSaveKey.SendGoodsList_HasSend}
        keyOf={({ billId }: SentBillRow) => billId}
        renderRow={(row: SentBillRow) => (
          <HasSendGoodsListCell
            bill={row}
            permission={permission}
            host={host}
            onOpen={() => gotoDetail(row.billId)}
            onCancel={() => voidBill(row)}
            onPrintWaybill={printWaybill}
            refresh={refresh}
          />
        )}
      />
    );
  }),
  HasSendStore,
);
