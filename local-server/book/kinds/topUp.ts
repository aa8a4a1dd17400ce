import { ServerBillType } from '@client/contract/bills';
import { minus } from '../../core/numbers';
import type { BillKind } from '../Bill';
import { amountPaid, settle } from '../effects';

/** `total` is what the customer is credited with: the payments and the bonus. */
export const topUpKind: BillKind = {
  type: ServerBillType.topUp,
  name: ['充值单', 'Top-up'],
  amounts: 'salesshowmoney',
  prefix: 'CZ',
  effects: (bill) => settle(bill, minus(amountPaid(bill), bill.total), 'in'),
};
