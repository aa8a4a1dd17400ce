import { container } from '@client/base/container/storeContainer';
import { PrintType } from '@client/contract/printTypes';
import type { Navigation } from '@/core/navigation/Navigation';
import { PrintSvc } from '@/core/print/PrintSvc';

/** Prints the label of a bill's waybill. */
export const printWaybill = (billId: string, navigation: Navigation) =>
  container
    .resolve(PrintSvc)
    .printBill({ printType: PrintType.LogisticsBill, param: { pk: billId } }, navigation);
