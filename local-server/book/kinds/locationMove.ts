/*
 * Defines a bill that shifts goods between locations; stock movements are its only effect, so
 * accounts and progress stay untouched.
 */
import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveBetweenLocations } from '../effects';

export const locationMoveKind: BillKind = {
  type: ServerBillType.locationMove,
  name: ['移位单', 'Location move'],
  amounts: 'purprice',
  prefix: 'YW',
  effects: (bill) => ({ stock: moveBetweenLocations(bill) }),
};
