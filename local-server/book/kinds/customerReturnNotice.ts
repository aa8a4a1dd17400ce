/*
 * Defines a notice of goods a customer will return: all its lines are tracked, but stock and
 * accounts stay unchanged.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const customerReturnNoticeKind: BillKind = {
  type: ServerBillType.customerReturnNotice,
  name: ['退货通知单', 'Customer return notice'],
  amounts: 'salesshowmoney',
  prefix: 'XT',
  tracks: () => true,
  effects: () => ({}),
};
