import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** `total` is the debt from before the first bill; a negative total is a surplus. */
export const openingBalanceKind: BillKind = {
  type: ServerBillType.openingBalance,
  name: ['期初余额', 'Opening balance'],
  amounts: 'show_customer_balance',
  prefix: 'QY',
  effects: (bill) => settle(bill, bill.total, 'in'),
};
