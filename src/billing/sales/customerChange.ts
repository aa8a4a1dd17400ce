import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import { toError } from '@client/platform/crash-report/toError';
import type { BillPartner } from '../billRecord';
import type { CustomerBillStore } from './CustomerBillStore';

/**
 * Asks whether the lines take the new customer's prices. An account that insists on last prices is only told, and only if a
 * price has changed.
 */
export async function caculatePriceForCustomerChg(store: CustomerBillStore): Promise<void> {
  const params = store.bizParamStore;
  const isForced = params.isOn('sales_checkLastPrice') && params.getUseLastSalePrice();
  const refresh = isForced || (await askToConfirm(i18n.t('updatePricesForCustomer')));
  kwlog(refresh ? '刷新价格' : '选择客户后不刷新价格');
  const isChanged = await store
    .caculatePriceDiscountForCustomerChanged(refresh)
    .catch((error) => alertHelper.alert(toError(error)));
  if (isForced && isChanged) alertHelper.alert(i18n.t('pricesUpdatedForCustomer'));
}

/** What follows the user's pick of a customer, or of none. Never rejects. */
export async function changeCustomer(
  store: CustomerBillStore,
  customer: BillPartner | undefined,
): Promise<void> {
  if (sameId(customer?.id || '', store.customerItemValue)) return;
  const chosen = store.chooseCustomer(customer);
  if (store.spus.length) await caculatePriceForCustomerChg(store);
  await chosen;
}

/** Whether the customer has pending bills and the user wants to see them. A failed request counts as none. */
export async function wantsPendingBills(store: CustomerBillStore): Promise<boolean> {
  const customerId = store.customerItemValue;
  const found = await store.loadCustomrerPending().catch((error) => kwlog(`loadCustomerPending: ${error}`));
  if (!isIdSet(found?.pendingid) || customerId !== store.customerItemValue || store.spus.length) return false;
  return askToConfirm(i18n.t('openCustomerHeldBills'));
}
