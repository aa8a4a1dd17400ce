/*
 * Binds the queries of the statistics pages to operations of `statisticsOps`, one field for each.
 * The fields share no state, so they can be called in any order.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { statisticsOps } from '@client/contract/statistics';

/** The figures of the statistics pages. */
@singleton()
export class StatisticsApi {
  readonly fetchGoodsStatistics = sender(statisticsOps.goods);
  readonly fetchBussinessStatistics = sender(statisticsOps.business);
  readonly fetchCustomerStatistics = sender(statisticsOps.customers);
  readonly fetchPurchaseStatistics = sender(statisticsOps.purchases);
  readonly fetchBusinessSumData = sender(statisticsOps.collections);
  readonly fetchIncomeByOrder = sender(statisticsOps.incomeByOrder);
  /**
   * Differs from the next field by one letter: this one calls `aggregatePayments`, the next
   * `aggregatePayment`.
   */
  readonly fetchAggregatePayments = sender(statisticsOps.aggregatePayments);
  readonly fetchAggregatePayment = sender(statisticsOps.aggregatePayment);
  readonly fetchtSaffDetailStatistics = sender(statisticsOps.staff);
}
