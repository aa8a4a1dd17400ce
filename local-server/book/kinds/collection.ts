import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** Pays the open amounts of the bills that it verifies. */
export const collectionKind: BillKind = {
  type: ServerBillType.collection,
  name: ['收款单', 'Payment received'],
  prefix: 'SK',
  effects: (bill) => settle(bill, '0', 'in'),
};
