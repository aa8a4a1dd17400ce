/*
 * Turns the route's parameters and the store into the config that the bill form frame draws. The
 * hook first tells the store whether the transfer is received, then opens the bill, and then
 * connects goods entry, saving, the menu and scans. A receipt gets no goods bar, read-only rows
 * and no confirm button. Confirming runs through `useSaveRoad`, which checks the locations,
 * reports success and leaves the page.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useLayoutEffect } from 'react';
import { BillType } from '@/billing/BillType';
import { transferInKind } from '@/billing/kinds/transferIn';
import { labelSections } from '@/billing/lines/labelSections';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { copyAs, copyOriginOf, STOCK_COPY_TARGETS } from '@/billing/screen/copyAs';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { StyleLocation } from '@/billing/shelf/StyleLocation';
import { shelfPickers } from '@/billing/shelf/shelfPickers';
import { FormHeadLocationScanBtn } from '@/billing/widgets/form/FormHeadLocationScanBtn';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { scanLocationCodeWithFeedback } from '@/components/stock-selector/locationScan';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import { openBillLabels } from '@/core/print/openBillLabels';
import { PrintSvc } from '@/core/print/PrintSvc';
import type { TransferInFormStore } from './TransferInFormStore';

/** Everything that the page of a transfer from another shop does. */
export function useTransferInForm(
  store: TransferInFormStore,
  { id, billType }: RouteParams<'TransferInForm'>,
): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const printSvc = useGlobalData(PrintSvc);
  // Anything other than a waiting transfer counts as a receipt, a missing bill type included. A
  // caller that wants to receive goods therefore has to pass the type.
  const isReceived = billType !== BillType.transferWaiting;
  // Before the effect that loads the bill.
  useLayoutEffect(() => store.setReceived(isReceived), [store, isReceived]);
  useBillOpening(store, { id });

  // Numbers and prices of lines are fixed in the editor, yet goods can still be added or removed.
  // The price is hidden from users who may not see money.
  const entry = useGoodsEntry(store, {
    billType: transferInKind.type,
    canEditPrice: false,
    lineEditor: { canEditNum: false, priceHidden: !showsMoney(store) },
  });
  const road = useSaveRoad(store, {
    checks: [() => store.shelf.checkLocations()],
    skipsSettlement: true,
    openSuccess: () => toast.success(t('goodsReceived'), 1),
    // If the page is the first one in the stack, there is nothing to go back to and it stays open.
    afterSaved: () => navigation.canGoBack() && navigation.goBack(),
  });

  // Read while rendering, so the entries follow the loaded bill and the rights.
  const menu = store.navRightItems;
  const actions: MenuActions = {
    copyAs: () =>
      copyAs(
        {
          // A function, because the lines depend on the target that the user picks. The new bill
          // then replaces this page, so going back does not lead to the transfer again.
          lines: (route) => store.getCopySaleData(route),
          origin: { ...copyOriginOf(transferInKind), routeOfCopiedBill: 'TransferInForm' },
          open: navigation.replace,
        },
        STOCK_COPY_TARGETS,
      ),
    printBarCode: () =>
      openBillLabels(printSvc, navigation, {
        skus: labelSections(store.spus),
        billType: transferInKind.type,
      }),
  };

  // An empty menu leaves `onMore` undefined, so there is no handler that would open a menu without
  // entries.
  return {
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    pickers: shelfPickers(store, store.shelf, { offersSpecialLocations: true }),
    // The scan button belongs to the location field alone; for other items the result is `false`,
    // which React does not draw.
    renderChooseExtra: (item) => item.key === 'wmsLocatId' && <FormHeadLocationScanBtn store={store} />,
    goodsBar: isReceived
      ? undefined
      : { onAddClick: entry.openGoodsList, scanHidden: true, smartCodeShow: false, leftViews: undefined },
    // Scanned goods are on the transfer already: adding them would receive them twice.
    async onScannerCode(code) {
      // A code that is no location gets its answer from `notCounted` below. With feedback here as
      // well, one scan would be answered twice.
      const options = { feedbackWhenNotLocat: false };
      const isLocation =
        store.locationScanEnabled && (await scanLocationCodeWithFeedback(store, code, options));
      // Reached for goods codes, and for every code when location scans are off, as `isLocation`
      // is then false without a lookup.
      if (!isLocation) scanFeedback.notCounted();
    },
    rows: {
      ...(isReceived ? { isReadOnly: true } : enteredRows(store, entry)),
      styleMark: (row) => <StyleLocation store={store} shelf={store.shelf} row={row} />,
    },
    bottomBar: {
      showConfirm: store.showConfirm && store.mayReceive,
      confirmTitle: t('confirmReceipt'),
      onConfimClick: road.confirm,
    },
  };
}
