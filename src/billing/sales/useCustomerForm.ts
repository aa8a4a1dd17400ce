import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { DBSyncEventTypes } from '@/core/database/DBSyncEventTypes';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { BillPartner } from '../billRecord';
import { pickCustomer } from '../items/itemPickers';
import type { BillFormConfig } from '../screen/BillFormConfig';
import type { BillFormParams } from '../screen/BillFormParams';
import { showPendingBills } from '../screen/showPendingBills';
import { useBillOpening } from '../screen/useBillOpening';
import type { GoodsEntry } from '../screen/useGoodsEntry';
import type { CustomerBillStore } from './CustomerBillStore';
import { changeCustomer, wantsPendingBills } from './customerChange';
import { pickPriceType } from './customerPickers';
import { salesOpening } from './salesOpening';

/**
 * Opens a sales bill or an order and keeps its customer up to date. Returns the part of the screen's config that
 * both share, the picker of the customer's item, and the action that shows the pending bills.
 */
export function useCustomerForm(
  store: CustomerBillStore,
  params: BillFormParams,
  entry: GoodsEntry,
  pendingList: 'SalePendingBillList' | 'SaleOrderPendingBillList',
) {
  const navigation = useNavigation();

  async function loadCustomerPending() {
    if (await wantsPendingBills(store)) showPendingBills(store, navigation, pendingList, { ofPartner: true });
  }

  useBillOpening(store, params, salesOpening(store, params, loadCustomerPending));
  useEvent(EventBus, EventTypes.ORDER_CREATE_SUCCESS, () => store.loadCustomerInfo());
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, () => store.reloadCustomer());
  // Mostly other customers have changed, so that the balance is not requested again.
  useEvent(EventBus, DBSyncEventTypes.SYNC_CUSTOMER, () => store.readCustomerRecord());

  const onCustomerChange = (customer?: BillPartner) =>
    changeCustomer(store, customer).then(loadCustomerPending);

  return {
    config: {
      onItemBlur: (item) => store.saveAddrByItem(item).catch(alertHelper.alert),
      onPriceTypePress: () => pickPriceType(store),
      goodsBar: { onAddClick: entry.openGoodsList, onScanClick: entry.openScanPage },
      panes: { ...entry.panes, onCustomerChange },
    } satisfies Partial<BillFormConfig>,
    pickCustomer: pickCustomer(({ originData }) => onCustomerChange(originData)),
    loadPending: () => showPendingBills(store, navigation, pendingList),
  };
}
