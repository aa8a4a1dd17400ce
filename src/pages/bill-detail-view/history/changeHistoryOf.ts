import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '@/billing/kinds/defineKind';
import type { BillHistoryParams } from './BillHistoryParams';

/** The route parameters with which the change history of a saved bill opens. */
export function changeHistoryOf({ serverType }: BillKind, billid: string): BillHistoryParams {
  // Intended: the change history knows a delivery under the type of a sales bill.
  const billType = serverType === ServerBillType.saleDelivery ? ServerBillType.sale : serverType;
  return {
    billid,
    billType: Number(billType),
    // Without it, the last editor of an order would be shown as its creator.
    ...(serverType === ServerBillType.purchaseOrder && { type: 'purchaseOrder' }),
  };
}
