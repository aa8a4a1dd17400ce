import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { i18n } from '@client/base/i18n/i18n';
import type { BillPartner } from '@/billing/billRecord';
import { isPartnerId } from '@/billing/goods/billKinds';
import { pickCustomer, pickStaff } from '@/billing/items/itemPickers';
import { numberOf } from '@/billing/lines/billLine';
import { changeCustomer, wantsPendingBills } from '@/billing/sales/customerChange';
import { pickAddress, pickOwnCharges, pickPriceType, pickStockShop } from '@/billing/sales/customerPickers';
import { salesOpening } from '@/billing/sales/salesOpening';
import { openVerification } from '@/billing/save/openVerification';
import type { BillFormConfig } from '@/billing/screen/BillFormConfig';
import { type MenuActions, showBillMenu } from '@/billing/screen/billMenu';
import { showPendingBills } from '@/billing/screen/showPendingBills';
import { useBillOpening } from '@/billing/screen/useBillOpening';
import { useGoodsEntry } from '@/billing/screen/useGoodsEntry';
import { useNavigation } from '@/core/navigation/useNavigation';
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

  const showPendingBill = (ofPartner = false) =>
    showPendingBills(store, navigation, 'SalePendingBillList', { ofPartner });

  async function loadCustomerPending() {
    if (await wantsPendingBills(store)) showPendingBill(true);
  }

  useBillOpening(store, params, salesOpening(store, params, loadCustomerPending));
  useEvent(EventBus, EventTypes.ORDER_CREATE_SUCCESS, () => store.loadCustomerInfo());
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, () =>
    store.reloadCustomer().catch((error) => kwlog(`reloadCustomer: ${error}`)),
  );
  // After a new bill is saved, its success page reports here too; the form then holds the next bill.
  useEvent(
    EventBus,
    EventTypes.LogisticsBillingSuccessed,
    (result) => store.isEdit && store.setBizOrderId(result),
  );

  function billVertify() {
    if (!store.hasCustomer) return toast.show(i18n.t('w3buvz7'), 2);
    store.buryingPointSvc.sendBuyingPointMessage({ event: 'vek-sales', key: 'sales-verify' });
    openVerification(navigation.navigate, {
      dwid: store.customerItemValue,
      billId: store.id || undefined,
      billType: store.billType,
      vertifyData: store.vertifyData,
      completeHanlder(data) {
        store.saveVertifyData(data);
        store.refreshBalancePayItem();
      },
    });
  }

  function openLogistics() {
    const { id, customerItemValue: dwid } = store;
    const { logis_dwid, finpay_agency } = store.getModel();
    if (!store.hasSetlogistics) {
      navigation.navigate('SetLogistics', {
        id,
        customerName: store.customer?.name,
        addr: store.address.newCustAddr,
      });
    } else if (isPartnerId(logis_dwid) && !numberOf(finpay_agency)) {
      navigation.navigate('LogisticsBillDetail', { id, dwid });
    }
  }

  const actions: MenuActions = {
    ...savedBillActions(store, {
      navigation,
      openCopy: navigation.replace,
      onChanged: () => runWithLoading(() => store.loadForm()),
    }),
    pending: saving.park,
    loadPending: () => showPendingBill(),
    vertify: billVertify,
    otherCharges: () => pickOwnCharges(store),
  };

  const onCustomerChange = (customer?: BillPartner) =>
    changeCustomer(store, customer).then(loadCustomerPending);

  const config: BillFormConfig = {
    onMore:
      params.oweEdit || !store.navRightItems.length
        ? undefined
        : () => showBillMenu(store.navRightItems, actions),
    moreTestID: 'sale_bill_nav_more_btn',
    pickers: {
      dwid: pickCustomer(({ originData }) => onCustomerChange(originData)),
      deliver: pickStaff,
      deliver2: pickStaff,
      invid: (item, form) => pickStockShop(item, store, form, () => store.clearSkusLocation()),
      specialSKUs: () => pickOwnCharges(store),
      addr: () => pickAddress(store),
      logistics: openLogistics,
    },
    onItemBlur: (item) => store.saveAddrByItem(item).catch(alertHelper.alert),
    onPriceTypePress: () => pickPriceType(store),
    goodsBar: { onAddClick: entry.openGoodsList, onScanClick: entry.openScanPage },
    rows: saleBillRows(store, entry, params.oweEdit),
    panes: { ...entry.panes, onCustomerChange },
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
