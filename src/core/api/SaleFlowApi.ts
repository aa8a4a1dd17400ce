/*
 * Gathers the requests around a sales bill: its form and state, prices, payments, deliveries, owed
 * goods, checking and sharing. Several contracts meet here, and many tasks come in pairs, one for
 * sales and one for sale orders, that send different operations. The class keeps no state, so the
 * caller carries ids and answers from one step to the next. All members are fields holding
 * functions, which is why they work without the instance; a method that used this would break
 * that.
 */
import { injectable } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { billPaymentOps } from '@client/contract/billPayments';
import { checkGoodsOps } from '@client/contract/checkGoods';
import { customerOps } from '@client/contract/customers';
import { deliveryAnalysisOps } from '@client/contract/deliveryAnalysis';
import { logisticsOps } from '@client/contract/logistics';
import { owedGoodsOps, waitDeliverOps } from '@client/contract/owedGoods';
import { packageStatusOps, packageTrackingOps } from '@client/contract/packageTracking';
import { barcodeOps } from '@client/contract/printing';
import { saleBillOps } from '@client/contract/saleBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { saleOrderOps } from '@client/contract/saleOrders';
import { saleSumOps } from '@client/contract/saleSums';
import { selectMatOps } from '@client/contract/selectMats';
import { specialGoodsOps } from '@client/contract/specialGoods';
import { printSender } from '@/core/print/PrintApi';
import { countedSender } from '@/core/usage/countedSender';

/**
 * Stands at module level, so it can be imported and called without obtaining a SaleFlowApi.
 */
export const fetchCheckReturnNumData = sender(selectMatOps.returnCheck);

/** Sales bills, their deliveries and their payments. Every member may be called without the instance. */
@injectable()
export class SaleFlowApi {
  // Forms
  fetchSalesBillFormSilently = sender(saleBillOps.load);
  /**
   * Sends the same operation as fetchSalesBillFormSilently, but counted under 'sales-detail'. Use
   * the silent one for loads that should not count as opening the detail.
   */
  fetchSalesBillForm = countedSender(saleBillOps.load, { event: 'vek-sales', key: 'sales-detail' });
  /**
   * Belongs with saveSalesBillByOrderForm: a form loaded by order has its own load and save
   * operations, apart from those of an ordinary bill.
   */
  fetchSalesBillByOrderForm = sender(saleBillOps.loadByOrder);
  fetchSecondSaleData = sender(selectMatOps.secondSale);
  /**
   * The same operation as fetchSecondSaleData; any difference between sales and orders must come
   * from the parameters.
   */
  fetchSecondSaleOrderData = sender(selectMatOps.secondSale);

  // Saving and bill state
  saveSalesBillForm = sender(saleBillOps.save);
  saveSalesBillByOrderForm = sender(saleBillOps.saveByOrder);
  disbaleBill = sender(saleBillOps.disable);
  finishBill = sender(saleBillOps.finish);
  /**
   * This flag and the ship flag below each have a setting and a cancelling operation, so neither
   * is cleared by sending the setter with another value.
   */
  setInvdisflag = sender(saleBillOps.setAllotted);
  cancelInvdisflag = sender(saleBillOps.cancelAllotted);
  setShipFlag = sender(saleBillOps.setShipped);
  cancelShipFlag = sender(saleBillOps.cancelShipped);
  deleteOweAndReopen = sender(saleBillOps.deleteOweAndReopen);

  // Lists
  fetchSalesList = sender(saleBillOps.list);
  fetchSalesPendingList = sender(saleBillOps.pendingList);
  fetchSaleBillDetailsList = sender(saleBillOps.lineList);
  fetchSaleReportLines = sender(saleBillOps.reportLineList);
  fetchRepeatSalesByCustomer = sender(saleSumOps.repeatByCustomer);
  fetchRepeatSalesByStyle = sender(saleSumOps.repeatByStyle);

  // Prices and other charges
  fetchLastPriceBatch = sender(selectMatOps.lastPriceBatch);
  /**
   * Works on a SKU's last price; fetchLastPriceBatch is a separate operation for several at once.
   */
  fetchSkuLastPrice = sender(selectMatOps.lastSkuPrice);
  fetchFixedSalePriceBatch = sender(selectMatOps.fixedPriceBatch);
  fetchSpecialGoods = sender(specialGoodsOps.list);
  saveSpecialGoods = sender(specialGoodsOps.save);

  // Money
  getCustomerBalance = sender(saleBillOps.customerBalance);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
  fetchAggregatePayCode = sender(billPaymentOps.payCode);
  saveAggregatePay = sender(billPaymentOps.charge);
  /**
   * Reads the payment status, while saveAggregatePay charges and refundAggregatePay refunds. Those
   * two move money, so a status check must not be replaced by a second charge.
   */
  fetchBillPayStatus = sender(billPaymentOps.payStatus);
  refundAggregatePay = sender(billPaymentOps.refund);
  fetchAgencyVerfitySelectList = sender(billPaymentOps.agencyBills);
  fetchAgencyReceiptList = sender(billPaymentOps.agencyReceipts);
  /**
   * Saves a receipt for agency bills. fetchAgencyVerfitySelectList offers the bills,
   * fetchAgencyReceiptList shows the receipts, and cancelAgencyReceipt takes one back.
   */
  saveAgencyVerfityForm = sender(billPaymentOps.saveAgencyReceipt);
  cancelAgencyReceipt = sender(billPaymentOps.cancelAgencyReceipt);

  // Deliveries
  fetchSaleDeliverBillForm = sender(saleDeliveryOps.load);
  updateSaleDeliverBillForm = sender(saleDeliveryOps.update);
  updateSaleDeliverBillImage = sender(saleDeliveryOps.saveFile);
  /**
   * Delivers sales, while the next member delivers sale orders. They are separate operations, so
   * the choice depends on where the lines come from.
   */
  saveSaleDeliverDetail = sender(saleDeliveryOps.deliverSales);
  saveSaleOrderDeliverDetail = sender(saleDeliveryOps.deliverOrders);
  fetchSaleDeliverHistoryList = sender(saleDeliveryOps.list);
  fetchSaleDeliverHistoryDetailsList = sender(saleDeliveryOps.lineList);
  /**
   * Sets a waybill on a delivery; the member below cancels it through its own operation.
   */
  setLogisNoToSaleDeliver = sender(saleDeliveryOps.setWaybill);
  cacelLogisNoOfSaleDeliver = sender(saleDeliveryOps.cancelWaybill);
  getLogisMerchantParams = sender(logisticsOps.merchantParams);

  // Owed goods and their termination
  fetchSaleDeliverDetail = sender(owedGoodsOps.saleLines);
  fetchSaleDeliverSumByGroup = sender(owedGoodsOps.saleGroups);
  /**
   * The same operation as fetchSaleDeliverSumByGroup. The list by bill is fetchNewSaleDeliverList.
   */
  fetchSaleDeliverList = sender(owedGoodsOps.saleGroups);
  fetchNewSaleDeliverList = sender(owedGoodsOps.bills);
  lockDeliverBill = sender(owedGoodsOps.lock);
  unlockDeliverBill = sender(owedGoodsOps.unlock);
  fetchSaleOrderDeliverDetail = sender(owedGoodsOps.orderProgress);
  /**
   * Despite its prefix this terminates part of a sale rather than reading anything, so it must not
   * be called just to refresh a view.
   */
  fetchTerminalSalesBillPartly = sender(owedGoodsOps.terminateSale);
  terminalSaleOrderBillPartly = sender(owedGoodsOps.terminateOrder);
  fetchTerminalSaleOrderBillList = sender(owedGoodsOps.terminations);
  /**
   * Undoes terminations; fetchTerminalSaleOrderBillList above lists them.
   */
  revokeTerminalSaleOrderBillPartly = sender(owedGoodsOps.revokeTerminations);

  // Analyses of owed and delivered goods
  fetchSaleDeliverAnalyseListByCode = sender(deliveryAnalysisOps.owedByStyle);
  fetchSaleDeliverAnalyseListByCustomer = sender(deliveryAnalysisOps.owedByCustomer);
  fetchSaleDeliverAnalyseListByProvider = sender(deliveryAnalysisOps.owedByProvider);
  fetchSaleDeliverAnalyseListByCodeDetails = sender(deliveryAnalysisOps.owedBySku);
  /**
   * Sends the same operation as fetchSaleDeliverAnalyseListByCustomer, so details differ from the
   * list just by the parameters given.
   */
  fetchSaleDeliverAnalyseDetailsListByCustomer = sender(deliveryAnalysisOps.owedByCustomer);
  /**
   * From here on the analyses concern delivered goods, whereas those above concern goods still
   * owed.
   */
  fetchSaleDeliverNewAnalysisByStyle = sender(deliveryAnalysisOps.deliveredByStyle);
  fetchSaleDeliverNewAnalysisByCustomer = sender(deliveryAnalysisOps.deliveredByCustomer);
  fetchSaleDeliverNewAnalysisBySku = sender(deliveryAnalysisOps.deliveredBySku);
  fetchSaleDeliverNewAnalysisByDay = sender(deliveryAnalysisOps.deliveredByDay);

  // The wait-deliver list
  fetchNewSaleDeliverDisNum = sender(waitDeliverOps.total);
  /**
   * Adds sale lines to the wait-deliver list; order lines go through saveOrderToWaitDeliver. Each
   * kind also has its own list and removal, so lines must be read and removed with the members of
   * the kind they were added as.
   */
  saveToWaitDeliver = sender(waitDeliverOps.addSaleLines);
  saveOrderToWaitDeliver = sender(waitDeliverOps.addOrderLines);
  fetchWaitDeliverList = sender(waitDeliverOps.saleList);
  fetchWaitDeliverOrderList = sender(waitDeliverOps.orderList);
  /**
   * Turns waiting order lines into sales, so it applies to the order side of the list.
   */
  saveDistributionToSalesBill = sender(waitDeliverOps.sellOrders);
  deleteSaleWaitDeliverList = sender(waitDeliverOps.removeSaleLines);
  deleteSaleOrderWaitDeliverList = sender(waitDeliverOps.removeOrderLines);

  // Checking goods
  pickingGoodsDetailOweMode = sender(checkGoodsOps.oweModeDelivery);
  pickingGoodsListOweMode = sender(checkGoodsOps.oweModeList);
  pickingGoodsListOrderMode = sender(checkGoodsOps.orderModeList);
  /**
   * Checking has an owe mode and an order mode, each with its own list and save. A form must be
   * saved in the mode it was listed in.
   */
  saveCheckGoodsFormOweMode = sender(checkGoodsOps.saveOweMode);
  saveCheckGoodsFormOrderMode = sender(checkGoodsOps.saveOrderMode);

  // Sharing, printing and package tracking
  fetchSaleBillShareInfo = sender(saleBillOps.shareInfo);
  getTicketShareHtml = sender(saleBillOps.ticketPage);
  getTicketSaleOrderShareHtml = sender(saleOrderOps.ticketPage);
  /**
   * Built with printSender, as are the other barcode printing members in GoodsApi and
   * PurchaseFlowApi.
   */
  salePrintBarCode = printSender(barcodeOps.sale);
  fetchPackageTrackStatusList = sender(packageStatusOps.list);
  /**
   * Reads the tracking records of bills from packageTrackingOps, which updatePackageTrackStatus
   * also writes to; the statuses themselves come from packageStatusOps above.
   */
  getBillPackageTrackStatusList = sender(packageTrackingOps.records);
  updatePackageTrackStatus = sender(packageTrackingOps.setStatus);
}
