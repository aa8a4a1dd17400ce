/*
 * Turns the store of a purchase from an order into the configuration that the bill screen renders.
 * Opening, goods entry, saving and counting each come from a shared hook, and their results are
 * merged into one object. `allowScan` decides between two layouts: one where pieces are counted,
 * and one where the lines are edited directly. `isLocked` cuts across both: it makes the rows
 * read-only, skips the settlement and shows a notice from which the unconfirmed receipt can be
 * discarded.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useEffect } from 'react';
import { BillType } from '@/billing/BillType';
import { useCounting } from '@/billing/counting/useCounting';
import { itemText } from '@/billing/items/billFormItem';
import { pickStaff } from '@/billing/items/itemPickers';
import { scanFeedback } from '@/billing/scan/scanFeedback';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { pickOwnCharges, pickStockShop } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { replaceFormBySuccess } from '@/billing/screen/replaceFormBySuccess';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import { StyleLocation } from '@/billing/shelf/StyleLocation';
import { shelfPickers } from '@/billing/shelf/shelfPickers';
import { FormHeadLocationScanBtn } from '@/billing/widgets/form/FormHeadLocationScanBtn';
import { NoticeBar, NoticeColor } from '@/components/rfid/NoticeBar';
import type { Navigation } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { PurchaseBillByOrderFormStore } from './PurchaseBillByOrderFormStore';

const ROUTE = 'PurchaseBillByOrderForm';

/**
 * Scanned pieces wait for a pause before they reach the lines, so they are counted first.
 * Otherwise a confirmation right after the last scan could find no goods, or miss some.
 */
function checkReceives(store: PurchaseBillByOrderFormStore): boolean {
  store.counter.countScans();
  const receives = store.effectiveSkus.length > 0;
  if (!receives) alertHelper.alert(i18n.t('chooseGoodsFirst'));
  return receives;
}

async function discardUnconfirmed(store: PurchaseBillByOrderFormStore, navigation: Navigation) {
  const { t } = i18n;
  const isSure = await askToConfirm(t('receipt.discardQuestion'), { confirmTitle: t('receipt.discard') });
  if (!isSure) return;
  // The order can't be loaded again if the discarded receipt was stored, and had all its goods.
  const { ok } = await runWithLoading(() => store.discardUnconfirmed());
  if (!ok) navigation.goBack();
}

/** Everything that the screen of a purchase from an order does, for a phone and for a pad. */
export function usePurchaseByOrderForm(store: PurchaseBillByOrderFormStore, orderId: string): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const { allowScan, isLocked, shelf, counter } = store;
  const { horizontalMode } = store.usertStore;
  // Prices come from the order, so neither price nor discount can be edited here.
  const entry = useGoodsEntry(store, {
    canEditPrice: false,
    lineEditor: { discountHidden: true, priceHidden: true, isKept: allowScan },
  });
  useBillOpening(store, { id: orderId });
  // Runs when the screen closes or gets another counter. It books the pieces still gathered and
  // clears the timer, which would otherwise fire later.
  useEffect(() => () => counter.countScans(), [counter]);
  // On the settlement page, payments could be changed that have been sent already.
  useEffect(() => {
    // The form being out of focus means that another screen lies on top of it, so that one is
    // popped.
    if (isLocked && !navigation.isFocused()) navigation.popTo(ROUTE, { id: orderId });
  }, [isLocked, navigation, orderId]);

  // Without the money right, or with a locked receipt, confirming leaves out the settlement page.
  const road = useSaveRoad(store, {
    checks: [checkReceives, () => store.shelf.checkLocations()],
    skipsSettlement: !store.hasMoneyRight || isLocked,
    // The receipt has no bill id to pass on yet, so the settlement gets the id of the order.
    settlement: () => ({ billType: BillType.PurchaseByOrder, getBillId: () => undefined, orderId }),
    openSuccess: (config) => replaceFormBySuccess(navigation, ROUTE, config),
  });

  // Reads the chosen shop back from the form item `invid`, so the picker must have written it
  // there before calling this. Without a value, the shop id becomes an empty string.
  function shopChosen() {
    const shop = store.fromItemsMap.get('invid');
    store.setShopInfo(shop?.paramValue ?? '', itemText(shop)).catch(alertHelper.alert);
  }

  // Called even if `allowScan` is false, because React needs the same hooks in the same order on
  // every render.
  const counting = useCounting(store, counter, {
    confirmTitle: road.confirmTitle,
    confirm: road.confirm,
    isReadOnly: isLocked,
    onPressLine: entry.editLine,
  });
  // The part that both layouts share. Each return below spreads it first, so later keys replace
  // its own.
  const form: BillFormConfig = {
    notice: isLocked && (
      <NoticeBar
        text={t('receipt.unconfirmed')}
        color={NoticeColor.warning}
        onPress={() => void discardUnconfirmed(store, navigation)}
      />
    ),
    pickers: {
      ...shelfPickers(store, shelf),
      deliver: pickStaff,
      flag: () => pickOwnCharges(store),
      invid: (item, form) => pickStockShop(item, store, form, shopChosen),
    },
    renderChooseExtra: ({ key }) => key === 'wmsLocatId' && <FormHeadLocationScanBtn store={store} />,
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(horizontalMode && !isLocked && { subBtnItems: store.bottomBtnItems }),
      onSubBtnClick: () => pickOwnCharges(store),
    },
  };

  if (allowScan) {
    // `rows` and `bottomBar` are taken out because they are merged key by key; spreading them with
    // the rest would replace the form's bottom bar as a whole.
    const { bottomBar, rows, ...config } = counting;
    return {
      ...form,
      ...config,
      rows: {
        ...rows,
        // Adds the storage location behind the mark that counting already draws, instead of
        // replacing that mark.
        styleMark: (row) => (
          <>
            {rows?.styleMark?.(row)}
            <StyleLocation store={store} shelf={shelf} row={row} />
          </>
        ),
      },
      bottomBar: isLocked ? form.bottomBar : { ...form.bottomBar, ...bottomBar },
    };
  }
  const { editLine } = entry;
  return {
    ...form,
    // The lines have the whole open quantity already.
    onScannerCode: scanFeedback.notCounted,
    rows: {
      isReadOnly: isLocked,
      originNumLabel: t('toReceive'),
      // A locked receipt loses its edit handlers as well, since it has to be sent again exactly as
      // before.
      isLineLocked: () => isLocked,
      ...(!isLocked && { onPressOneDetailItem: editLine, styleItems: enteredRows(store, entry).styleItems }),
    },
    panes: { skuDidChanged: entry.skuDidChnaged, hiddenCustomerCornerMark: true },
  };
}
