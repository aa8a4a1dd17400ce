/*
 * Holds the rules for scans of sent goods as pure functions, without requests or dialogs.
 * `decideHasSendScan` turns a parsed code, and the picking bill it names, into an action; once an
 * outgoing bill is known and its detail loaded, `checkVerifiable` says whether it may be checked.
 * Callers carry out the action and show the message key.
 */
import type { PickingBillRecord, SentBillRecord } from '@client/contract/pickingBills';
import type { Id } from '@client/contract/session';
import { PickingBillFlag, VerifyFlag } from '@client/contract/warehouse';
import type { ParsedCode } from '@client/vek-component/scan/localParseCode';

type ScannedPicking = Pick<PickingBillRecord, 'finalOutBillId' | 'flag' | 'mergedFlag'>;

/** Where a code that was scanned on the list of sent goods leads. */
export type HasSendScan =
  | { action: 'legacy' | 'notFound' }
  | { action: 'verifyOutBill'; outBillId: Id }
  | { action: 'pickMerge'; mId: string };

export const isPickingBillCode = (parsed: ParsedCode | undefined): boolean =>
  parsed?.type === 'pickingOrder' || parsed?.type === 'packageCode_pickingOrder';

/**
 * A merged bill counts as sent whatever its flag is. `Number` lets flags that arrive as text
 * compare equal to the numeric ones.
 */
const isSent = ({ flag, mergedFlag }: ScannedPicking) =>
  [PickingBillFlag.Delivered, PickingBillFlag.Cancelled].includes(Number(flag)) || Number(mergedFlag) === 1;

/** `enabled`: sent goods are checked by scanning. `pickingBill` is the one that a picking bill's code names. */
export function decideHasSendScan({
  enabled,
  parsed,
  pickingBill,
}: {
  enabled: boolean;
  parsed?: ParsedCode;
  pickingBill?: ScannedPicking;
}): HasSendScan {
  // Also covers a code that could not be parsed at all, so everything below can rely on `parsed`.
  if (!enabled || !parsed) return { action: 'legacy' };
  const { type, info } = parsed;
  if (type === 'packageCode' || type === 'billCode')
    return info.billId ? { action: 'verifyOutBill', outBillId: info.billId } : { action: 'notFound' };
  if (type === 'packageCode_merge') return { action: 'pickMerge', mId: info.mId ?? '' };
  // Codes of any other type stay with the legacy way, even when checking is enabled.
  if (!isPickingBillCode(parsed)) return { action: 'legacy' };
  const outBillId = pickingBill?.finalOutBillId;
  // The comparison drops a missing id as well as "0": `Number(undefined)` is NaN, and neither NaN
  // nor 0 is greater than 0. An id of "8" passes, and then `isSent` decides.
  return pickingBill && Number(outBillId) > 0 && isSent(pickingBill)
    ? { action: 'verifyOutBill', outBillId: outBillId as Id }
    : { action: 'notFound' };
}

export type Verifiable =
  | { ok: true; readOnly: boolean }
  | {
      ok: false;
      msgKey:
        | 'hasSendScanVerifyBeforeStock'
        | 'hasSendScanNoVerifyPermission'
        | 'hasSendScanBillNotFound'
        | 'hasSendScanBillInvalid';
    };

/** Whether the goods of a sent bill may be checked. A checked bill opens read-only. */
export function checkVerifiable({
  verifyStep,
  hasPermission,
  detail,
}: {
  /** `wmsDeliverVerifyStep` of the kit's `SystemParamsStore`. */
  verifyStep: string;
  hasPermission: boolean;
  detail?: Pick<SentBillRecord, 'invalidFlag' | 'verifyFlag'>;
}): Verifiable {
  // The order of these checks decides which message is shown when several apply. The setting and
  // the permission come first, since they refuse without looking at the bill.
  if (verifyStep !== 'verifyAfterStock') return { ok: false, msgKey: 'hasSendScanVerifyBeforeStock' };
  if (!hasPermission) return { ok: false, msgKey: 'hasSendScanNoVerifyPermission' };
  if (!detail) return { ok: false, msgKey: 'hasSendScanBillNotFound' };
  if (Number(detail.invalidFlag) === 1) return { ok: false, msgKey: 'hasSendScanBillInvalid' };
  // An earlier check is no refusal: the answer stays `ok` and only carries the read-only mark.
  return { ok: true, readOnly: Number(detail.verifyFlag) === VerifyFlag.verified };
}
