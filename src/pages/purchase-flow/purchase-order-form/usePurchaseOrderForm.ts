/*
 * Joins goods entry, the supplier form, the save road and the menu actions into the one config
 * from which a purchase order screen is drawn. The pieces share the store, and the supplier form
 * also takes the goods entry, which therefore has to be created before it. Menu entries and bottom
 * buttons end in the same `actions` object, so an action behaves alike from both.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { type ItemPicker, pickShop, pickStaff } from '@/billing/items/itemPickers';
import { useProviderForm } from '@/billing/purchase/useProviderForm';
import { checkBusinessDate, checkNotEmpty, checkRequired } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type BillFormParams, NEW_BILL } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { pickOwnCharges } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { isStraightSave, useSaveRoad } from '@/billing/screen/useSaveRoad';
import { showsMoney } from '@/billing/widgets/goods/SkuListCell';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { PurchaseOrderBillFormStore } from './PurchaseOrderBillFormStore';
import { savedPurchaseOrderActions } from './savedPurchaseOrderActions';

/** Everything that a purchase order screen does, for the phone's frame and for the two panes of a pad. */
export function usePurchaseOrderForm(
  store: PurchaseOrderBillFormStore,
  params: BillFormParams = {},
): BillFormConfig {
  const navigation = useNavigation();
  // Hiding a price and locking it are two conditions: `showsMoney` decides on the first,
  // `hasMoneyRight` on the second.
  const entry = useGoodsEntry(store, {
    routeOfCopiedBill: params.routeOfCopiedBill,
    canEditPrice: store.hasMoneyRight,
    lineEditor: { discountHidden: true, priceHidden: !showsMoney(store) },
  });
  const providerForm = useProviderForm(store, params, entry);

  // `isEdit` is read while rendering, not after the save. A new order gets the `NEW_BILL` params
  // once saved; an edited one gets no step of its own here.
  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, checkRequired, checkBusinessDate],
    skipsSettlement: !store.hasMoneyRight,
    // An order takes a deposit, and verifies no earlier bills.
    settlement: () => ({ customer: undefined, vertifyData: undefined, vertifyChange: undefined }),
    afterSaved: store.isEdit ? undefined : () => navigation.setParams(NEW_BILL),
  });

  // The keys must equal those of the menu entries and bottom buttons, which find their action by
  // key.
  const actions: MenuActions = {
    ...savedPurchaseOrderActions(store, {
      navigation,
      openCopy: navigation.replace,
      // Runs after an action has succeeded, as when `finish` ends the order, and loads the form
      // again to show the new state.
      onChanged: () => runWithLoading(() => store.loadForm()),
    }),
    otherCharges: () => pickOwnCharges(store),
  };

  // The right is checked on the press, so a user without it gets a message instead of a row that
  // does nothing.
  const pickOwnShop: ItemPicker = (item, form) => {
    if (store.hasRight(permissionMap.basicMessage.shop)) pickShop(item, form);
    else toast.show(i18n.t('askForPermission'));
  };

  // The supplier form's config is spread first, so a field of the same name below it wins.
  return {
    ...providerForm.config,
    onMore: store.navRightItems.length ? () => showBillMenu(store.navRightItems, actions) : undefined,
    moreTestID: 'purchase_order_nav_more_btn',
    pickers: {
      dwid: providerForm.pickProvider,
      invid: pickOwnShop,
      respopid: pickStaff,
      // Picker keys are item keys: `specialGoods` and `respopid` are set in `purchaseOrderItems`,
      // and renaming one there means renaming it here.
      specialGoods: () => pickOwnCharges(store),
    },
    rows: enteredRows(store, entry),
    payment: showsMoney(store) && isStraightSave(store) && {},
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // A key without an action is ignored through the optional call.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
}
