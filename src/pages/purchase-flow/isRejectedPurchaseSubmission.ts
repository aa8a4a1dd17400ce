import type { RefusedResult } from '@client/base/request/KWError';

const SUBMISSION = 'sf-21005-1';

/** Rejections that resending the bill cannot fix. */
const finalRefusals = new Set([
  'purin_over_delivery',
  'purin_not_in_order',
  'locatId_not_set',
  'locat_inv_error',
  'locat_deleted',
  'wms_locat_on_not_allow_negative_num',
  'wms_locat_lack_num',
  'supplier_must_same_as_order',
  'delivery_order_fail',
  'can_not_other_inv',
  'order_not_allow_unuserd',
  'order_not_allow_warehousing',
]);

const canBeSkipped = (part: unknown) => (part as RefusedResult | undefined)?.enableSkip === 1;

/** Whether the service has permanently rejected a purchase bill. */
export function isRejectedPurchaseSubmission(result: RefusedResult, interfaceid: unknown): boolean {
  return (
    interfaceid === SUBMISSION &&
    Boolean(result.error) &&
    !canBeSkipped(result) &&
    !canBeSkipped(result.data) &&
    finalRefusals.has(result.msgId ?? '')
  );
}
