import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { saleSumOps } from '@client/contract/saleSums';

/** Sales summaries. */
@singleton()
export class SaleSumApi {
  readonly fetchSaleAnalysisDetailByStyle = sender(saleSumOps.byColorAndSize);
  readonly fetchSaleSumByStyleCodeData = sender(saleSumOps.byStyleCode);

  readonly fetchSaleReturnByShopData = sender(saleSumOps.returnsByShop);
  readonly fetchSaleReturnByStyleData = sender(saleSumOps.returnsByStyle);
  readonly fetchSaleReturnByCustomerData = sender(saleSumOps.returnsByCustomer);
  readonly fetchSaleReturnByStaffData = sender(saleSumOps.returnsByStaff);
}
