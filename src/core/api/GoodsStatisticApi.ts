/*
 * Collects the figures shown for a style from several contracts: its own statistics, sale bills,
 * owed goods and delivery analyses. The members are independent senders, and the caller supplies
 * the parameters that narrow them to a style.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { deliveryAnalysisOps } from '@client/contract/deliveryAnalysis';
import { goodsStatisticOps } from '@client/contract/goodsStatistics';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { saleBillOps } from '@client/contract/saleBills';

/** Stock, sales and owed goods of one style. */
@singleton()
export class GoodsStatisticApi {
  readonly fetchGoodsStock = sender(goodsStatisticOps.stock);
  readonly fetchGoodsSummary = sender(goodsStatisticOps.summary);
  /**
   * CustomerApi has a member of the same name that sends customerOps.goodsTaken, so the two are
   * not interchangeable.
   */
  readonly fetchGoodsSaleCustomerBuyData = sender(goodsStatisticOps.buyers);
  readonly fetchCustomerBuyBills = sender(goodsStatisticOps.buyerBills);
  readonly fetchGoodsInvDatas = sender(goodsStatisticOps.stockData);
  readonly fetchSalesList = sender(saleBillOps.list);
  readonly fetchGoodsSummaryNew = sender(goodsStatisticOps.analysis);
  readonly fetchGoodsInvData = sender(goodsStatisticOps.stockAndSales);
  readonly fetchGoodsSaleTrend = sender(goodsStatisticOps.saleTrend);
  /**
   * This member and the two delivery analyses below send operations that SaleFlowApi binds as
   * well; a contract change must suit both classes.
   */
  readonly fetchSaleDeliverSumByGroup = sender(owedGoodsOps.saleGroups);
  readonly fetchSaleDeliverAnalyseListByCustomer = sender(deliveryAnalysisOps.owedByCustomer);
  readonly fetchSaleDeliverAnalyseListByCodeDetails = sender(deliveryAnalysisOps.owedBySku);
}
