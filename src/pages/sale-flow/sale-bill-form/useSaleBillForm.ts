import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { LabelTypeEnum } from '@client/contract/colorTags';
import { pickStaff } from '@/billing/items/itemPickers';
import { pickAddress } from '@/billing/sales/customerPickers';
import { pickTags } from '@/billing/sales/salesItems';
import { useCustomerForm } from '@/billing/sales/useCustomerForm';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { billVertify, pickOwnCharges, pickStockShop } from '@/billing/screen/billPickers';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useFormRegionControl } from '@/pages/bill-detail-view/region-control/useFormRegionControl';
import type { SaleBillFormParams } from './SaleBillFormParams';
import type { SaleBillFormStore } from './SaleBillFormStore';
import { saleBillRows } from './saleBillRows';
import { savedBillActions } from './savedBillActions';
import { useSaleBillSaving } from './useSaleBillSaving';

/** Everything that a sales bill screen does, for the phone's frame and for the two panes of a pad. */
export function useSaleBillForm(store: SaleBillFormStore, params: SaleBillFormParams = {}) {
  const navigation = useNavigation();
  const entry = useGoodsEntry(store, params);
  const saving = useSaleBillSaving(store);
  const customerForm = useCustomerForm(store, params, entry, 'SalePendingBillList');
  const regionControl = useFormRegionControl(
    store,
    params,
    params.oweEdit || params.isOnlyReturnGoods || store.isReturnRestocked,
  );
  const menu = [...regionControl.entries, ...store.navRightItems];

  // After a new bill is saved, its success page reports here too; the form then holds the next bill.
  useEvent(
    EventBus,
    EventTypes.LogisticsBillingSuccessed,
    (result) => store.isEdit && store.setBizOrderId(result),
  );

  useEvent(EventBus, EventTypes.GoodsDidChangedEvent, (change) =>
    store
      .refreshSpuImages(change?.pk ?? '', change?.fileid)
      .catch((error) => kwlog(`refreshSpuImages: ${error}`)),
  );

  function openLogistics() {
    const { id, customerItemValue: dwid } = store;
    if (store.hasSetlogistics) return navigation.navigate('LogisticsBillDetail', { id, dwid });
    navigation.navigate('SetLogistics', {
      id,
      dwid,
      customerName: store.customer?.name,
      addr: store.address.newCustAddr,
    });
  }

  const editsOwed = store.bizParamStore.isSeparateMode && store.hasCustomer;
  const editOwedGoods = () =>
    navigation.navigate('OweEditor', {
      dwId: store.customerItemValue,
      dwName: store.customer?.name,
      changedSkus: store.oweEditSkus,
      completeHandler({ changedSkus }) {
        store.setOweEditSkus(changedSkus);
        store.handleTotalSumToPayway();
      },
    });

  const actions: MenuActions = {
    ...savedBillActions(store, {
      navigation,
      openCopy: navigation.replace,
      onChanged: () => runWithLoading(() => store.loadForm()),
    }),
    regionControl: regionControl.open,
    pending: saving.park,
    loadPending: customerForm.loadPending,
    vertify: () => billVertify(store, navigation.navigate, store.id),
    otherCharges: () => pickOwnCharges(store),
  };

  const config: BillFormConfig = {
    ...customerForm.config,
    goodsBar: { ...customerForm.config.goodsBar, onRFIDClick: entry.readTags },
    onMore: params.oweEdit || !menu.length ? undefined : () => showBillMenu(menu, actions),
    moreTestID: 'sale_bill_nav_more_btn',
    pickers: {
      dwid: customerForm.pickCustomer,
      deliver: pickStaff,
      deliver2: pickStaff,
      labelIds: pickTags(LabelTypeEnum.saleInOweMode),
      invid: (item, form) => pickStockShop(item, store, form, () => store.clearSkusLocation()),
      specialSKUs: () => pickOwnCharges(store),
      addr: (_, form) => pickAddress(store, form),
      logistics: openLogistics,
    },
    panes: { ...customerForm.config.panes, onOweEditorBtnClick: editsOwed ? editOwedGoods : undefined },
    rows: saleBillRows(store, entry, params.oweEdit),
    payment: saving.payment,
    bottomBar: {
      confirmTitle: saving.confirmTitle,
      onConfimClick: saving.confirm,
      editOweInfo: store.totalEditOwe,
      ...(store.usertStore.horizontalMode && { subBtnItems: store.bottomBtnItems }),
      onSubBtnClick: ({ key }) => actions[key]?.(),
    },
  };
  return { config, entry, actions };
}
