import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import type { BillType } from '@/billing/BillType';
import { fieldText } from '@/billing/billRecord';
import { type BillLine, isOtherCharge } from '@/billing/lines/billLine';
import { partnerOf, type SavedBill } from '@/billing/SavedBill';

/** A bill as the area-control page takes it. */
export interface BillSource {
  billType: BillType;
  /** Absent for a bill that is not saved. */
  billId?: string;
  billNo?: string;
  /** The customer and the styles may differ from those of the saved bill. */
  modified?: boolean;
  customerId?: string;
  styleIds: string[];
}

export interface RegionControlParams {
  billSource?: BillSource & { accountId: Id };
  title: string;
}

interface FormState {
  routeId?: string;
  model?: object;
  modified?: boolean;
  customer?: { id: Id };
  skus: readonly BillLine[];
}

/** Nothing for a form that has neither a saved bill, nor a customer, nor goods. */
export function getFormRegionControlBillSource(
  billType: BillType,
  { routeId, model, modified, customer, skus }: FormState,
): BillSource | undefined {
  const goods = skus.filter((line) => !isOtherCharge(line));
  const styleIds = [...new Set(goods.map((line) => String(line.mat_propdres_styleid)))];
  const customerId = isIdSet(customer?.id) ? String(customer?.id) : undefined;
  if (!routeId) return customerId || styleIds.length ? { billType, customerId, styleIds } : undefined;
  return { billType, billId: routeId, billNo: fieldText(model, 'billno'), modified, customerId, styleIds };
}

export const savedBillSource = (billType: BillType, bill: SavedBill | undefined): BillSource | undefined =>
  bill &&
  getFormRegionControlBillSource(billType, {
    routeId: bill.pk,
    model: bill,
    modified: false,
    customer: partnerOf(bill),
    skus: bill.details ?? [],
  });
