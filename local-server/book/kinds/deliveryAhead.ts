/*
 * Defines an announcement of goods: its lines are tracked, while stock and debt wait for other
 * bills.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';

export const deliveryAheadKind: BillKind = {
  type: ServerBillType.deliveryAhead,
  name: ['预到货单', 'Announced delivery'],
  amounts: 'purprice',
  prefix: 'YD',
  tracks: () => true,
  effects: () => ({}),
};
