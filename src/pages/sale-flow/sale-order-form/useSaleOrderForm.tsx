/*
 * Puts together the config from which the bill frame draws a sale order: goods entry, pickers,
 * menu, saving and bottom bar. The data stays in the store, and the hook only connects events to
 * it and to the navigation. Menu entries and bottom buttons are both resolved by key in the one
 * `actions` table, so a key does the same in either place.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { pickStaff } from '@/billing/items/itemPickers';
import { pickAddress } from '@/billing/sales/customerPickers';
import { pickTags } from '@/billing/sales/salesItems';
import { useCustomerForm } from '@/billing/sales/useCustomerForm';
import { checkBusinessDate, checkLastPrice, checkNotEmpty, savePendingBill } from '@/billing/save/saveChecks';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type BillFormParams, NEW_BILL } from '@/billing/screen/BillFormParams';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { pickOwnCharges, pickStockShop } from '@/billing/screen/billPickers';
import { enteredRows } from '@/billing/screen/enteredRows';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { isStraightSave, useSaveRoad } from '@/billing/screen/useSaveRoad';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useFormRegionControl } from '@/pages/bill-detail-view/region-control/useFormRegionControl';
import { CustomerPortraitCell } from '@/pages/information/customer-detail/CustomerPortraitCell';
import { OrderTypeCell } from './OrderTypeCell';
import type { SaleOrderBillFormStore } from './SaleOrderBillFormStore';
import { savedOrderActions } from './savedOrderActions';

/** Everything that a sale order screen does, for the phone's frame and for the two panes of a pad. */
export function useSaleOrderForm(store: SaleOrderBillFormStore, params: BillFormParams = {}): BillFormConfig {
  const { t } = i18n;
  const navigation = useNavigation();
  const entry = useGoodsEntry(store, params);
  const customerForm = useCustomerForm(store, params, entry, 'SaleOrderPendingBillList');
  const regionControl = useFormRegionControl(store, params);
  const menu = [...regionControl.entries, ...store.navRightItems];
  // An order opened from a held one is in edit mode but still counts as new here: saving it leads
  // on to the next order, and its rows get no label for undelivered goods.
  const isSaved = store.isEdit && !store.isFromPending;
  // Changes the parameters of the current screen, so no second form is put on the stack.
  const startNextOrder = () => navigation.setParams(NEW_BILL);

  // A saved order gets no `afterSaved`, so the form is not emptied for a next order after an edit.
  const road = useSaveRoad(store, {
    checks: [checkNotEmpty, checkLastPrice, checkBusinessDate],
    // An order takes a deposit, and verifies no earlier bills.
    settlement: () => ({ customer: undefined, vertifyData: undefined, vertifyChange: undefined }),
    afterSaved: isSaved ? undefined : startNextOrder,
  });

  // `openCopy` replaces this form with the copy, whereas the list operator passes `navigate` and
  // keeps its list underneath.
  const actions: MenuActions = {
    ...savedOrderActions(store, {
      navigation,
      openCopy: navigation.replace,
      // The operation has changed the order on the server, so the form loads it again to show the
      // new state.
      onChanged: () => runWithLoading(() => store.loadForm()),
    }),
    regionControl: regionControl.open,
    // Holding an order also leads on to an empty form.
    pending: () => savePendingBill(store, startNextOrder),
    loadPending: customerForm.loadPending,
    otherCharges: () => pickOwnCharges(store),
  };

  // The shared customer config is spread first, so the keys below replace its own. `goodsBar` is
  // spread once more because a plain replacement would lose its shared settings. An empty menu
  // leaves `onMore` undefined, and `payment` is `false` unless the user may see money and the save
  // is a straight one.
  return {
    ...customerForm.config,
    onMore: menu.length ? () => showBillMenu(menu, actions) : undefined,
    moreTestID: 'sale_order_nav_more_btn',
    pickers: {
      clientid: customerForm.pickCustomer,
      sellerid: pickStaff,
      invid: (item, form) => pickStockShop(item, store, form),
      specialGoods: () => pickOwnCharges(store),
      addr: (_, form) => pickAddress(store, form),
      labelIds: pickTags(LabelTypeEnum.saleOrder),
    },
    // No key is checked, since `saleOrderItems` gives the `diy` type to the order type.
    renderDiyItem: (item, form) => (
      <OrderTypeCell item={item} form={form} types={store.getOrderTypesDict()} />
    ),
    renderChooseExtra: (item) => item.key === 'clientid' && <CustomerPortraitCell data={item} />,
    goodsBar: { ...customerForm.config.goodsBar, onlyWantMode: true },
    rows: {
      ...enteredRows(store, entry),
      restNumLabel: isSaved ? t('_statistics.unDeliver') : undefined,
    },
    payment: store.bizParamStore.isShowMoney() && isStraightSave(store) && {},
    bottomBar: {
      confirmTitle: road.confirmTitle,
      onConfimClick: road.confirm,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      // A key without an action does nothing.
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
}
