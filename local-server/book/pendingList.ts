/*
 * Turns the pending bills of one kind into rows for the client. Bills are filtered by state and by
 * the caller's rights before they become rows, so names are looked up only for bills that may be
 * listed. Searching, summing and hiding then refer to the finished rows by field name.
 */
import { BillState, type PendingBillRow } from '@client/contract/bills';
import type { AccountSet } from '../core/AccountSet';
import { nameOf } from '../core/names';
import { type Caller, hiddenFields, seesProviders } from '../core/rights';
import { listOf } from '../core/selectRows';
import { styles } from '../seed/goods';
import type { Bill, BillKind } from './Bill';
import { billNames, flagOf, newestFirst, styleFilters } from './billRows';
import { bookOf } from './bookOf';
import { isListedFor } from './dataRights';

/**
 * A bill without an update time shows its creation time, and `firstGoods` names the style of the
 * first line alone.
 */
function pendingRow(set: AccountSet, bill: Bill): PendingBillRow {
  const names = billNames(set, bill);
  return {
    id: bill.id,
    billno: bill.billno,
    prodate: bill.prodate,
    dwid: bill.partnerId,
    dwname: names.partner,
    deliver: bill.staffId,
    staffName: names.staff,
    shopid: bill.shopId,
    shopname: names.shop,
    totalnum: bill.totalNum,
    totalmoney: bill.total,
    optime: bill.updatedAt || bill.createdAt,
    firstGoods: nameOf(set, styles, bill.lines[0]?.styleId),
    remark: bill.remark,
    printFlag: flagOf(bill.marks.printCount),
    printCount: String(bill.marks.printCount),
    shareFlag: flagOf(bill.marks.isShared),
    invalidflag: bill.state,
  };
}

/** The response of a kind's pending list. */
export function pendingList(caller: Caller, kind: BillKind, params: object) {
  const { set } = caller;
  const rows = bookOf(set)
    .bills(kind)
    .filter(({ isPending }) => isPending)
    .filter(isListedFor(caller, kind))
    .map((bill) => pendingRow(set, bill));
  // `params` is spread last, so an `invalidflag` in the request replaces the default. Partner
  // names are hidden in kinds with purchase prices unless the caller sees providers.
  return listOf(
    rows,
    { invalidflag: BillState.pending, ...params },
    {
      search: { dwName: ['dwname'], remark: ['remark'] },
      filters: { styleCodeName: styleFilters(set).byText },
      sums: ['totalnum', 'totalmoney'],
      hidden: [
        ...hiddenFields(caller, { totalmoney: kind.amounts }),
        ...(kind.amounts === 'purprice' && !seesProviders(caller) ? (['dwname'] as const) : []),
      ],
      order: newestFirst,
    },
  );
}
