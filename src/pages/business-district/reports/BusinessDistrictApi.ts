/*
 * Gathers the requests behind the partner reports, for stock and for sales, by customer, by style
 * and by SKU. The report stores receive the one shared instance through their constructors.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { partnerReportOps } from '@client/contract/partnerReports';

/** What customers on the partner network sell and hold of the user's goods. */
@singleton()
export class BusinessDistrictApi {
  /**
   * Each field holds a ready function made by sender, so a store can hand it on as its request
   * without binding it to this object.
   */
  fetchCustomerInventoryData = sender(partnerReportOps.customerStock);
  fetchCustomerInventoryDetail = sender(partnerReportOps.customerStockDetail);
  fetchCustomerSaleData = sender(partnerReportOps.customerSales);
  fetchCustomerSaleDetail = sender(partnerReportOps.customerSaleDetail);
  fetchMatInvData = sender(partnerReportOps.styleStock);
  fetchMatInvDetail = sender(partnerReportOps.styleStockDetail);
  fetchMatSaleData = sender(partnerReportOps.styleSales);
  fetchMatSaleDetail = sender(partnerReportOps.styleSaleDetail);
  fetchMatInvSKU = sender(partnerReportOps.skuStock);
  fetchMatSaleSKU = sender(partnerReportOps.skuSales);
}
