import type { SaleFlowApi } from '@/core/api/SaleFlowApi';

/**
 * The address of a bill that owes goods. Request it before the delivery, after which the bill may owe nothing. Undefined
 * after a failure.
 */
export async function fetchOwedAddress(api: SaleFlowApi, billId: string): Promise<string | undefined> {
  try {
    const jsonParam = { billIds: [billId] };
    const { data } = await api.fetchNewSaleDeliverList({ pageNo: 1, pageSize: 1, jsonParam });
    return data?.rows[0]?.addr;
  } catch (error) {
    kwlog(`fetchOwedAddress: ${error}`);
    return undefined;
  }
}
