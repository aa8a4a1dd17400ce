/*
 * Takes a scanned code to a page, to a search of the list or to a refusal with a sound and a
 * message. With checking by scan enabled, the code is parsed, a picking bill is loaded if the code
 * names one, and `decideHasSendScan` picks the way; otherwise the legacy way handles the code
 * alone. Requests run through `runWithLoading`, and a result that is not `ok` ends the handling
 * without a refusal.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { PickingBillFlag } from '@client/contract/warehouse';
import { localParseCode } from '@client/vek-component/scan/localParseCode';
import { scanSound } from '@client/vek-component/scan/scanSound';
import type { HostPages } from '../host/openLogistics';
import { WmsApi } from '../WmsApi';
import { WmsDeliverApi } from '../WmsDeliverApi';
import { checkVerifiable, decideHasSendScan, isPickingBillCode } from './hasSendScan';

interface ScanOptions extends Pick<HostPages, 'navigation'> {
  /** Sent goods are checked by scanning. */
  enabled: boolean;
  verifyStep: string;
  hasPermission: boolean;
  /** Reloads the list. */
  refresh(): void;
  /** Lists the bills with a scanned number, and resolves to whether there are any. */
  search(number: string): Promise<boolean>;
  openDetail(billId: Id): void;
}

function refuse(reason: TextKey): void {
  scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  alertHelper.alert(i18n.t(reason));
}

/**
 * Without an id nothing is requested and the value is undefined, so callers have to tell a failed
 * request (`ok` is false) from a missing bill (`ok` with no value).
 */
const pickingBillOf = (id: Id | undefined) =>
  runWithLoading(async () => (id ? (await WmsApi.pickingBillDetail({ id })).data : undefined));

/** Opens the page that a code leads to, or lists the bills that it is the waybill number of. */
async function legacyHasSendScan(code: string, options: ScanOptions): Promise<void> {
  const parsed = localParseCode({ code });
  // Text that follows no known code rule is taken as a number to search for.
  if (parsed?.type === 'notRuleCode') {
    const { ok, value: isFound } = await runWithLoading(() => options.search(code));
    // The refusal below needs `ok`: "not found" is said only after a search that completed, not
    // after one that failed.
    if (isFound) scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
    else if (ok) refuse('hasSendScanBillNotFound');
    return;
  }
  // A package code without a bill id falls through to the next check, which refuses it because it
  // is no picking bill's code.
  if (parsed?.type === 'packageCode' && parsed.info.billId) return options.openDetail(parsed.info.billId);
  if (!isPickingBillCode(parsed)) return refuse('hasSendScanBillNotFound');
  const id = parsed?.info.pickingOrderId;
  const { ok, value: bill } = await pickingBillOf(id);
  if (!ok) return;
  if (bill?.flag === PickingBillFlag.Delivered) refuse('billAlreadyDelivered');
  else options.navigation.navigate('VAVUzo_CheckGoodsForm', { id, refresh: options.refresh });
}

/** Opens the check of a sent bill, or says why it can't be checked. */
async function verifyOutBill(billId: Id, options: ScanOptions): Promise<void> {
  const { ok, value } = await runWithLoading(() => WmsDeliverApi.pickingDeliveredDetail({ billId }));
  if (!ok) return;
  // The spread supplies `verifyStep` and `hasPermission`; the detail is the only part that had to
  // be loaded.
  const answer = checkVerifiable({ ...options, detail: value.data });
  if (!answer.ok) return refuse(answer.msgKey);
  options.navigation.navigate('CheckGoodsOnLogisticForm', { id: billId, refresh: options.refresh });
}

/** Handles a code that was scanned on the list of sent goods. */
export async function handleHasSendScan(code: string, options: ScanOptions): Promise<void> {
  if (!options.enabled) return legacyHasSendScan(code, options);
  const parsed = localParseCode({ code });
  // The decision needs the bill's flags only for a picking bill's code, so other codes cost no
  // request here.
  const picking = isPickingBillCode(parsed) ? await pickingBillOf(parsed?.info.pickingOrderId) : undefined;
  // Stops on a failed load. Going on would hand over an undefined bill, and the decision would
  // report it as not found.
  if (picking && !picking.ok) return;
  const decision = decideHasSendScan({ enabled: true, parsed, pickingBill: picking?.value });
  if (decision.action === 'verifyOutBill') return verifyOutBill(decision.outBillId, options);
  if (decision.action === 'legacy') return legacyHasSendScan(code, options);
  if (decision.action === 'pickMerge') {
    const { mId } = decision;
    // A merge id says nothing about the outgoing bill by itself, so the server is asked which bill
    // belongs to it.
    const { ok, value } = await runWithLoading(() => WmsDeliverApi.scanMergeBoxQrcode({ mId }));
    if (!ok) return;
    if (isIdSet(value.billId)) return verifyOutBill(value.billId, options);
  }
  // Reached by the `notFound` decision and by a merged parcel whose answer holds no set bill id.
  refuse('hasSendScanBillNotFound');
}
