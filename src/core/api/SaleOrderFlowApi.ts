/*
 * Binds the sale order pages to operations of the service contract, so that a page calls a
 * function with its parameters and gets the answer as a promise. Most fields come from `sender`,
 * which needs only the operation, while the two audit calls build their parameters themselves and
 * use `send`. They are instance fields rather than prototype methods, which is what keeps them
 * usable after destructuring. The class holds no other state.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { selectMatOps } from '@client/contract/selectMats';

/** Sale orders. Every member may be called without the instance. */
@injectable()
export class SaleOrderFlowApi {
  fetchSaleOrderForm = sender(saleOrderOps.load);
  /**
   * Bound to the same operation as `fetchSaleOrderForm`, so a change to `saleOrderOps.load`
   * reaches both.
   */
  fetchSaleOrderFormSilently = sender(saleOrderOps.load);
  saveSaleOrderForm = sender(saleOrderOps.save);
  disbaleBill = sender(saleOrderOps.disable);
  finishBill = sender(saleOrderOps.finish);
  /** `ids` are joined by ",". */
  orderAuditPassBatch = (ids: string) => send(saleOrderOps.audit, { pk: ids });
  /**
   * The string goes out unchanged as `pk`, so "12,15" makes one request, not two.
   */
  orderUnAudit = (ids: string) => send(saleOrderOps.cancelAudit, { pk: ids });
  fetchBillShareInfo = sender(saleOrderOps.shareInfo);

  // Lists
  fetchList = sender(saleOrderOps.list);
  fetchPendingList = sender(saleOrderOps.pendingList);
  fetchDetailsList = sender(saleOrderOps.lineList);
  fetchStockoutList = sender(saleOrderOps.stockouts);

  // Owed goods and reports
  fetchSaleDeliverDetail = sender(owedGoodsOps.orderLines);
  fetchSaleDeliverAnalyseListByCode = sender(owedGoodsOps.orderGroups);
  fetchStaffDetailData = sender(saleOrderOps.staffAnalysis);
  fetchSaleOrderByStyleData = sender(saleOrderOps.analysisByStyle);
  fetchSaleOrderByGroupData = sender(saleOrderOps.analysisByGroup);
  fetchStyleDetailByStyleData = sender(saleOrderOps.styleAnalysisBySku);
  fetchStyleDetailByCustomerData = sender(saleOrderOps.styleAnalysisByCustomer);

  // What the order form shares with the sales bill
  fetchLastPriceBatch = sender(selectMatOps.lastPriceBatch);
  fetchSkuLastPrice = sender(selectMatOps.lastSkuPrice);
  fetchFixedSalePriceBatch = sender(selectMatOps.fixedPriceBatch);
  fetchSecondSaleOrderData = sender(selectMatOps.secondSale);
  getCustomerBalance = sender(saleBillOps.customerBalance);
  fetchCustomerBalanceAndScore = sender(customerOps.balanceAndScore);
}
