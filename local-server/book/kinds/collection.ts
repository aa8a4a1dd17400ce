import { ServerBillType } from '@client/contract/bills';
import type { BillKind } from '../Bill';
import { settle } from '../effects';

/**
 * A later payment for the bill `sourceId`, whose open amount it changes. `total` is what it adds to the debt:
 * negative when the customer is let off a part.
 */
export const collectionKind: BillKind = {
  type: ServerBillType.collection,
  name: ['收款单', 'Payment received'],
  amounts: 'salesshowmoney',
  prefix: 'SK',
  paysSource: true,
  effects(bill) {
    const { partners = [], accounts } = settle(bill, bill.total, 'in');
    return {
      accounts,
      partners: partners.map((entry) =>
        entry.openBillId === bill.id ? { ...entry, openBillId: bill.sourceId || bill.id } : entry,
      ),
    };
  },
};
