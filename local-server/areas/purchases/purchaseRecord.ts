import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { billRecord } from '../../book/forms/billRecord';
import type { Call } from '../../core/answer';

export function purchaseRecord(call: Call, bill: Bill): PurchaseBillRecord {
  const names = billNames(call.set, bill);
  return {
    ...billRecord(call, bill),
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
  };
}
