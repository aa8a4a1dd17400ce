/*
 * Lets the user choose a bill's address or price type: each function checks that a choice is
 * possible, opens the list or menu, and passes the pick to the store from a callback, after the
 * function itself has returned.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { ItemForm } from '../items/itemPickers';
import { openFromForm } from '../screen/openFromForm';
import { ADDRESS_KEY, type AddressListParams } from './BillAddress';
import type { CustomerBillStore } from './CustomerBillStore';

/** Opens the customer's address book. The bill takes the pick at once, and so does a working copy in `form`. */
export function pickAddress(store: CustomerBillStore, form: ItemForm) {
  if (!store.hasCustomer) return toast.show(i18n.t('selectCustomerFirst'));
  if (!store.canEditCust) return toast.show(i18n.t('noPermissionToEditCustomers'), 2);
  const isPanel = store.usertStore.horizontalMode;
  const params: AddressListParams = {
    tag: 'receive',
    dwid: store.customerItemValue,
    hidenAdd: isPanel,
    hideJumpBtns: isPanel,
    onItemClick(address) {
      // The store must take the pick first, because the next line reads the updated address item
      // back from it to refresh the form's copy. Without an item under that key, the form gets
      // undefined for all five properties.
      store.address.pick(address);
      const { value, paramValue, extraProps, disabled, subTitle } = store.fromItemsMap.get(ADDRESS_KEY) ?? {};
      form.updateFormItemPropsForKey(ADDRESS_KEY, { value, paramValue, extraProps, disabled, subTitle });
    },
  };
  if (isPanel) showSidePanel({ route: 'LogisticsAddressListV2', params });
  else openFromForm('LogisticsAddressListV2', params);
}

export function pickPriceType(store: CustomerBillStore) {
  // Keep the order and length of `priceTypeItemOptions`: the menu's index goes to the store
  // unchanged, so sorting or filtering the names here would select another price type.
  const options = store.priceTypeItemOptions.map(({ name }) => name);
  if (!options.length) return;
  showBottomModalMenus({ topTitle: i18n.t('priceType'), options }, (index) =>
    store.handelPriceTypeChg(index).catch(alertHelper.alert),
  );
}
