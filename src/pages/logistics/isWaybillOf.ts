import type { BusEvents } from '@client/base/events/eventMaps';
import { idsOf } from '@/billing/lines/billLine';

type WaybillResult = BusEvents['LogisticsBillingSuccessed'];

/** Whether the outcome of a waybill page concerns one of these bills. One that names no bill concerns all. */
export const isWaybillOf = ({ billIds }: WaybillResult, ids: readonly string[]): boolean =>
  billIds === undefined || idsOf(billIds).some((id) => ids.includes(id));
