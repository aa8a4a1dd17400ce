import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/** Its payments are what each account gains, negative for the account that the money leaves. */
export const accountTransferKind: BillKind = {
  type: ServerBillType.accountTransfer,
  name: ['账户转账单', 'Account transfer'],
  amounts: 'salesshowmoney',
  prefix: 'ZZ',
  effects: (bill) => ({ accounts: settle(bill, '0', 'in').accounts }),
};
