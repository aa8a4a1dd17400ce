import type { PurchaseBillRecord } from '@client/contract/purchaseBills';
import type { Bill } from '../../book/Bill';
import { billNames } from '../../book/billRows';
import { billRecord } from '../../book/forms/billRecord';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { locationName } from '../../seed/locations';
import { shops } from '../../seed/organisation';

export function purchaseRecord(call: Call, bill: Bill): PurchaseBillRecord {
  const { set } = call;
  const names = billNames(set, bill);
  const { wmsLocatId } = bill.extra;
  const deliverInvid = String(bill.extra['deliverInvid'] ?? bill.shopId);
  return {
    ...billRecord(call, bill),
    ...(wmsLocatId !== undefined && { wmsLocatName: locationName(set, String(wmsLocatId)) }),
    deliverInvid,
    show_deliverInvid: nameOf(set, shops, deliverInvid),
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
  };
}
