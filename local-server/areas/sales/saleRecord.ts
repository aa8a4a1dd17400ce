/*
 * Builds the record of one sales bill for the client. The common bill record is the base, and the
 * sales fields are laid over it, so a field named in both takes the value given here. Ids go out
 * beside their display names, looked up in the call's account set.
 */
import type { SaleBillRecord } from '@client/contract/saleBills';
import type { Bill } from '../../book/Bill';
import { billNames, flagOf } from '../../book/billRows';
import { billRecord } from '../../book/forms/billRecord';
import { stockPlaceName } from '../../book/stockPlaces';
import type { Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { sumRows } from '../../core/sums';
import { logisticsCompanies } from '../../seed/logistics';
import { staff } from '../../seed/organisation';

export function saleRecord(call: Call, bill: Bill): SaleBillRecord {
  const { set } = call;
  const record = billRecord(call, bill);
  const names = billNames(set, bill);
  // The record must be built first, because restNum and show_logis_dwid are worked out from its
  // fields, not from the bill.
  const { deliver2 } = bill.extra;
  return {
    ...record,
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
    invid: bill.stockShopId,
    show_invid: stockPlaceName(set, bill.stockShopId),
    show_deliver2: nameOf(set, staff, String(deliver2)),
    show_logis_dwid: nameOf(set, logisticsCompanies, record.logis_dwid),
    restNum: sumRows(record.details, 'restNum'),
    invdisflag: flagOf(bill.marks.isAllotted),
    mainextend_shipFlag: flagOf(bill.marks.isShipped),
    billid: bill.sourceId,
  };
}
