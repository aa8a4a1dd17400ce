/*
 * Defines a notice of goods going back to a supplier, which tracks all lines but moves no stock
 * itself.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const providerReturnNoticeKind: BillKind = {
  type: ServerBillType.providerReturnNotice,
  name: ['退厂通知单', 'Return notice to a supplier'],
  amounts: 'purprice',
  prefix: 'CT',
  tracks: () => true,
  effects: () => ({}),
};
