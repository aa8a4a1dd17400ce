import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { showBottomModalMenus } from '@client/ui/bottom-menus/showBottomModalMenus';
import { showSidePanel } from '@/components/side-panel/showSidePanel';
import type { OpenRoute } from '@/core/navigation/RouteParamList';
import type { BillFormItem } from '../items/billFormItem';
import { type ItemForm, pickCharges, pickShop } from '../items/itemPickers';
import { otherCharges } from '../landscape/landscapeBillOps';
import { openVerification } from '../save/openVerification';
import { openFromForm } from '../screen/openFromForm';
import { ADDRESS_KEY, type AddressListParams } from './BillAddress';
import type { CustomerBillStore } from './CustomerBillStore';

/** Opens the customer's address book. The bill takes the pick at once, and so does a working copy in `form`. */
export function pickAddress(store: CustomerBillStore, form: ItemForm) {
  if (!store.hasCustomer) return toast.show(i18n.t('w3buvz7'));
  if (!store.canEditCust) return toast.show(i18n.t('vpm5clb'), 2);
  const isPanel = store.usertStore.horizontalMode;
  const params: AddressListParams = {
    tag: 'receive',
    dwid: store.customerItemValue,
    hidenAdd: isPanel,
    onItemClick(address) {
      store.address.pick(address);
      const { value, paramValue, extraProps, disabled, subTitle } = store.fromItemsMap.get(ADDRESS_KEY) ?? {};
      form.updateFormItemPropsForKey(ADDRESS_KEY, { value, paramValue, extraProps, disabled, subTitle });
    },
  };
  if (isPanel) showSidePanel({ route: 'LogisticsAddressListV2', params });
  else openFromForm('LogisticsAddressListV2', params);
}

/** Charges that the system has made cannot be changed. */
export function pickOwnCharges(store: CustomerBillStore) {
  if (store.hasContainSystemSpecialMat()) return;
  if (store.usertStore.horizontalMode) otherCharges(store);
  else pickCharges(undefined, store);
}

export function pickPriceType(store: CustomerBillStore) {
  const options = store.priceTypeItemOptions.map(({ name }) => name);
  if (!options.length) return;
  showBottomModalMenus({ topTitle: i18n.t('enDWfA'), options }, (index) =>
    store.handelPriceTypeChg(index).catch(alertHelper.alert),
  );
}

/** The shop whose stock is sold, unless the user's shop is bound to one. */
export function pickStockShop(
  item: BillFormItem,
  store: CustomerBillStore,
  form: ItemForm,
  afterPick: () => void = () => {},
) {
  const { user, isProProductMode } = store.usertStore;
  const { bindinvid, show_bindinvid: name = '' } = user?.shopDetailsMessage ?? {};
  if (Number(bindinvid) && !isProProductMode) {
    return toast.show(i18n.t('_tips.noNeedChooseInvWhenBindToOther', { name }), 2);
  }
  pickShop(item, {
    updateFormItemPropsForKey(key, fields) {
      const refusal = form.updateFormItemPropsForKey(key, fields);
      if (form.afterCommit) form.afterCommit(afterPick);
      else afterPick();
      return refusal;
    },
  });
}

/** Opens the customer's earlier bills. `billId` is the bill being edited, which cannot verify itself. */
export function billVertify(store: CustomerBillStore, open: OpenRoute, billId?: string) {
  if (!store.hasCustomer) return toast.show(i18n.t('w3buvz7'), 2);
  store.buryingPointSvc.sendBuyingPointMessage({ event: 'vek-sales', key: 'sales-verify' });
  openVerification(open, {
    dwid: store.customerItemValue,
    billId: billId || undefined,
    billType: store.billType,
    vertifyData: store.vertifyData,
    completeHanlder(data) {
      store.saveVertifyData(data);
      store.refreshBalancePayItem();
    },
  });
}
