import { ServerBillType } from '@client/contract/bills';
import { negated } from '../../core/numbers';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** `total` is the change of the balance. */
export const providerAdjustmentKind: BillKind = {
  type: ServerBillType.providerAdjustment,
  name: ['供应商余额调整单', 'Supplier balance adjustment'],
  amounts: 'purprice',
  prefix: 'GZ',
  effects: (bill) => settle(bill, negated(bill.total), 'out'),
};
