/*
 * Defines a request for stock whose lines are all tracked, though it neither moves nor reserves
 * goods.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const requisitionKind: BillKind = {
  type: ServerBillType.requisition,
  name: ['要货单', 'Stock request'],
  amounts: 'movepricemoney',
  prefix: 'YH',
  tracks: () => true,
  effects: () => ({}),
};
