/*
 * Builds what the frame of a purchase bill renders from the store, the entry of goods, the
 * provider, the saving and the menu. Goods entry comes first, because the provider form takes it
 * as an argument and the rows use it too. The provider's config is the base, and this hook adds or
 * replaces parts of it. Menu entries and the buttons of the bottom bar share one map of actions,
 * looked up by key. Finishing a new or pending bill leads to an empty one on the same screen.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { itemText } from '@/billing/items/billFormItem';
import { pickStaff } from '@/billing/items/itemPickers';
import { useProviderForm } from '@/billing/purchase/useProviderForm';
import { checkOpenWithoutPartner } from '@/billing/save/checkPayment';
import { checkBusinessDate, checkNotEmpty, savePendingBill } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type BillFormParams, NEW_BILL } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { billVertify, pickOwnCharges, pickStockShop } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { showPendingBills } from '@/billing/screen/showPendingBills';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { isStraightSave, useSaveRoad } from '@/billing/screen/useSaveRoad';
import { StyleLocation } from '@/billing/shelf/StyleLocation';
import { shelfPickers } from '@/billing/shelf/shelfPickers';
import { FormHeadLocationScanBtn } from '@/billing/widgets/form/FormHeadLocationScanBtn';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { PurchaseBillFormStore } from './PurchaseBillFormStore';
import { savedPurchaseActions } from './savedPurchaseActions';

/** Everything that a purchase bill screen does, for the phone's frame and for the two panes of a pad. */
export function usePurchaseBillForm(store: PurchaseBillFormStore, params: BillFormParams = {}) {
  const navigation = useNavigation();
  const { shelf } = store;
  const entry = useGoodsEntry(store, {
    routeOfCopiedBill: params.routeOfCopiedBill,
    stockShopKey: 'deliverInvid',
    canEditPrice: store.hasMoneyRight,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store) },
  });
  const providerForm = useProviderForm(store, params, entry);
  // A bill opened from the pending list does not count as saved, even if `isEdit` is true. It is
  // therefore followed by the next bill, like a new one.
  const isSaved = store.isEdit && !store.isFromPending;
  const startNextBill = () => navigation.setParams(NEW_BILL);

  // The entries are functions, so that each check sees the bill as it is when the user saves.
  // `checkLocations` is wrapped because it must be called on the shelf.
  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, () => store.shelf.checkLocations(), checkBusinessDate],
    skipsSettlement: !store.hasMoneyRight,
    maySave: () => checkOpenWithoutPartner(store),
    afterSaved: isSaved ? undefined : startNextBill,
  });

  // The spread comes first, so an entry below wins over a saved bill's action with the same key.
  const actions: MenuActions = {
    ...savedPurchaseActions(store, {
      navigation,
      openCopy: navigation.replace,
      // The actions change the bill on the server, so the form loads it again rather than showing
      // its earlier state.
      onChanged: () => runWithLoading(() => store.loadForm()),
    }),
    pending: () => savePendingBill(store, startNextBill),
    loadPending: () => showPendingBills(store, navigation, 'PurchasePendingBillList'),
    vertify: () => billVertify(store, navigation.navigate, store.id),
    otherCharges: () => pickOwnCharges(store),
  };

  // Takes no argument and reads the choice from the form item, which must therefore hold the new
  // shop before this runs. A failure of `setShopInfo` reaches the user as an alert instead of an
  // unhandled rejection.
  function shopChosen() {
    const shop = store.fromItemsMap.get('deliverInvid');
    store.setShopInfo(shop?.paramValue ?? '', itemText(shop)).catch(alertHelper.alert);
  }

  // `goodsBar` is merged by hand, since a plain override would drop what the provider form has set
  // in it. Without menu items `onMore` is undefined.
  const config: BillFormConfig = {
    ...providerForm.config,
    goodsBar: { ...providerForm.config.goodsBar, onRFIDClick: entry.readTags },
    onMore: store.navRightItems.length ? () => showBillMenu(store.navRightItems, actions) : undefined,
    moreTestID: 'purchase_bill_nav_more_btn',
    pickers: {
      ...shelfPickers(store, shelf),
      dwid: providerForm.pickProvider,
      deliver: pickStaff,
      specialSKUs: () => pickOwnCharges(store),
      deliverInvid: (item, form) => pickStockShop(item, store, form, shopChosen),
    },
    // Other keys give `false`, which React renders as nothing.
    renderChooseExtra: ({ key }) => key === 'wmsLocatId' && <FormHeadLocationScanBtn store={store} />,
    rows: {
      ...enteredRows(store, entry),
      styleLocations: (row) => row.locationName ?? '',
      styleMark: (row) => <StyleLocation store={store} shelf={shelf} row={row} />,
    },
    payment: showsMoney(store) && isStraightSave(store) && {},
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // A key without an action is ignored.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
  return { config, entry };
}
