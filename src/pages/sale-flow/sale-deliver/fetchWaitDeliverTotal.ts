import type { DeliverType } from '@client/contract/DeliverType';
import type { SaleFlowApi } from '@/core/api/SaleFlowApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

/**
 * The quantity on the wait-deliver list. Undefined if the service doesn't name it, after a failure, and for companies that
 * don't use the list. The type defaults to what the company delivers.
 */
export async function fetchWaitDeliverTotal(
  api: SaleFlowApi,
  params: BizParamsStore,
  deliverType?: DeliverType,
): Promise<number | undefined> {
  if (!params.isShowDistribute()) return undefined;
  try {
    const jsonParam = deliverType ? { deliverType } : {};
    const { data } = await api.fetchNewSaleDeliverDisNum({ jsonParam });
    return data?.disNum;
  } catch (error) {
    kwlog(`fetchWaitDeliverTotal: ${error}`);
    return undefined;
  }
}
