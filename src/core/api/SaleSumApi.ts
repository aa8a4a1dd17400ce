/*
 * Gives the sales reports one function per query, each bound by `sender` to an operation of
 * `saleSumOps`. The fields keep no results and don't depend on each other, so they can be called
 * in any order and without the instance. They run from totals by one dimension, through details,
 * best and slow sellers and market figures, to returns.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { saleSumOps } from '@client/contract/saleSums';

/** Sales summaries. */
@singleton()
export class SaleSumApi {
  readonly fetchSaleSumByShopData = sender(saleSumOps.byShop);
  readonly fetchSaleSumByDepartmentData = sender(saleSumOps.byDepartment);
  readonly fetchSaleSumBySPUData = sender(saleSumOps.byStyle);
  readonly fetchSaleSumByDateData = sender(saleSumOps.byDate);
  readonly fetchSaleSumByCustomerData = sender(saleSumOps.byCustomer);
  readonly fetchSaleSumByStaffData = sender(saleSumOps.byStaff);
  readonly fetchSaleSumByProviderData = sender(saleSumOps.byProvider);

  readonly fetchSaleAnalysisDetail = sender(saleSumOps.details);
  readonly fetchSaleAnalysisDetailByCustomerBuy = sender(saleSumOps.buyers);
  /**
   * Calls the split by colour and size. The sum by style is `fetchSaleSumBySPUData`, and the one
   * by style code is the next field.
   */
  readonly fetchSaleAnalysisDetailByStyle = sender(saleSumOps.byColorAndSize);
  readonly fetchSaleSumByStyleCodeData = sender(saleSumOps.byStyleCode);

  readonly fetchSaleWellData = sender(saleSumOps.bestSellers);
  readonly fetchSaleSumByBestSellDetailData = sender(saleSumOps.bestSellerLines);
  readonly fetchSaleSlowData = sender(saleSumOps.slowSellers);

  readonly fetchSaleMarketByCustomerData = sender(saleSumOps.marketByCustomer);
  readonly fetchSaleMarketByStyleData = sender(saleSumOps.marketByStyle);
  readonly fetchSaleCommonSumData = sender(saleSumOps.takings);

  readonly fetchSaleReturnByShopData = sender(saleSumOps.returnsByShop);
  readonly fetchSaleReturnByStyleData = sender(saleSumOps.returnsByStyle);
  readonly fetchSaleReturnByCustomerData = sender(saleSumOps.returnsByCustomer);
  readonly fetchSaleReturnByStaffData = sender(saleSumOps.returnsByStaff);
}
