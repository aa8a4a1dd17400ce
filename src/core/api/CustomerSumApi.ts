/*
 * Offers the same drill-down for customers in three groupings: overall, by shop and by parent
 * customer. In each, a caller goes from the balances to the open lines or to all lines, and from
 * there to a single bill. A last group covers the figures by date and the billing.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { customerBalanceOps } from '@client/contract/balances';

/** Balances and statements of customers. */
@singleton()
export class CustomerSumApi {
  readonly fetchCustomerTotalCreditList = sender(customerBalanceOps.totals);
  readonly fetchCustomerTotalCreditDetails = sender(customerBalanceOps.openLines);
  readonly fetchCustomerTotalCreditAllStatisticsList = sender(customerBalanceOps.allLines);
  /**
   * The by-shop and by-parent groups bind this same operation under names of their own, so a
   * change to customerBalanceOps.bill affects all three members.
   */
  readonly fetchCustomerTotalCreditDetailsForm = sender(customerBalanceOps.bill);

  readonly fetchCustomerShopCreditData = sender(customerBalanceOps.byShop);
  readonly fetchCustomerShopCreditDetailsData = sender(customerBalanceOps.openLinesByShop);
  readonly fetchCustomerShopCreditAllData = sender(customerBalanceOps.allLinesByShop);
  readonly fetchCustomerShopCreditDetailsForm = sender(customerBalanceOps.bill);

  readonly fetchBySuperCustomerList = sender(customerBalanceOps.byParent);
  readonly fetchBySuperCustomerDetailsList = sender(customerBalanceOps.openLinesByParent);
  readonly fetchBySuperCustomerAllStatisticsList = sender(customerBalanceOps.allLinesByParent);
  readonly fetchCustomerBySuperDetailsForm = sender(customerBalanceOps.bill);

  readonly fetchCustomerSumByDateData = sender(customerBalanceOps.byDate);
  readonly fetchCustomerOpenData = sender(customerBalanceOps.billing);
  readonly fetchCustomerOpenDetailData = sender(customerBalanceOps.billedBills);
}
