/*
 * Turns a store into the configuration that the form frame draws. It opens the bill, then sets up
 * the entry of goods and the road to saving, and connects their handlers to the buttons. What
 * differs between the forms is asked of the store: pickers, titles, line notes, payments and the
 * question before a save.
 */
import { toast } from '@client/base/dialogs/toast';
import { purchaseOpening } from '@/billing/purchase/purchaseOpening';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useSaveRoad } from '@/billing/screen/useSaveRoad';
import type { ManualPickingParams } from './ManualPickingParams';
import type { ManualPickingStore } from './ManualPickingStore';

/** Everything that these forms do. They save without a settlement, and stay open for the next bill. */
export function useManualPickingForm(
  store: ManualPickingStore,
  params: ManualPickingParams = {},
): BillFormConfig {
  useBillOpening(store, params, purchaseOpening(store, params));
  // Read while rendering and not inside openSuccess, because the text can depend on isEdit, which
  // the save itself may change.
  const { savedText } = store;
  const entry = useGoodsEntry(store, {
    routeOfCopiedBill: params.routeOfCopiedBill,
    canEditPrice: false,
    stockShopKey: 'shopId',
    lineEditor: { priceHidden: true, remarkHidden: !store.savesLineNotes },
  });
  const road = useSaveRoad(store, {
    // The save itself names what is missing.
    checks: [() => store.confirmSave()],
    skipsSettlement: true,
    openSuccess: () => toast.success(savedText),
    afterSaved: params.refresh,
  });
  // Payment is false where the store shows none, and an empty object switches it on with no
  // further options.
  return {
    pickers: store.pickers,
    goodsBar: {
      onAddClick: entry.openGoodsList,
      onScanClick: entry.openScanPage,
      onRFIDClick: entry.readTags,
    },
    rows: enteredRows(store, entry),
    payment: store.showsPayments && {},
    bottomBar: { confirmTitle: store.confirmTitle, onConfimClick: road.confirm },
  };
}
