/*
 * Makes the draft of a sales bill from an order: the order's own record, overlaid with what is
 * still open on it.
 */
import type { SaleByOrderRecord } from '@client/contract/saleBills';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { openOrderFields } from '../../book/forms/openOrder';
import { saleKind } from '../../book/kinds/sale';
import { sourceVersion } from '../../book/refuseOutdated';
import type { Call } from '../../core/answer';
import { saleRecord } from './saleRecord';

/** An unsaved sales bill with what an order has open. */
export function saleByOrderRecord(call: Call, order: Bill): SaleByOrderRecord {
  const { details, ...fields } = openOrderFields(call, order, saleKind);
  // Payments and verifications are emptied so that the order's deposit does not show as paid on
  // the new bill; `fields` comes later to override the order's figures.
  return {
    ...saleRecord(call, { ...order, payments: [], verifications: [] }),
    ...fields,
    version: sourceVersion(bookOf(call.set), order),
    details: details.map((line) => ({ ...line, originNum: line.num, locationNames: '[]' })),
  };
}
