import { numberOf } from '@client/base/math/numberOf';
import type { DeliverType } from '@client/contract/DeliverType';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/** The quantity on the wait-deliver list. Undefined after a failure, and for companies that don't use the list. */
export async function fetchWaitDeliverTotal(
  api: SaleFlowApi,
  params: BizParamsStore,
  deliverType: DeliverType,
): Promise<number | undefined> {
  if (!params.isShowDistribute()) return undefined;
  try {
    const { data } = await api.fetchNewSaleDeliverDisNum({ jsonParam: { deliverType } });
    return numberOf(data?.disNum);
  } catch (error) {
    kwlog(`fetchWaitDeliverTotal: ${error}`);
    return undefined;
  }
}
