import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { moveBetweenLocations } from '../effects';

/** Puts goods that lie at the default location on shelves. */
export const putAwayKind: BillKind = {
  type: ServerBillType.putAway,
  name: ['上架单', 'Put-away'],
  amounts: 'purprice',
  prefix: 'SJ',
  effects: (bill) => ({ stock: moveBetweenLocations(bill) }),
};
