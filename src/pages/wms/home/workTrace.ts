import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { KWError, NetErrorType } from '@client/base/request/KWError';
import { WORK_STAGE_WARN, WORK_TRACE_RESULT, type WorkTrace } from '@client/contract/warehouseHome';

export interface WorkTraceFeedback {
  tone: 'success' | 'warn' | 'fail';
  msgKey: TextKey;
  params?: Record<string, string>;
}

/** What to tell the user after a picking bill was scanned. */
export function resolveWorkTraceFeedback(trace: WorkTrace | undefined): WorkTraceFeedback {
  if (!trace?.result) return { tone: 'fail', msgKey: 'notRecordedScanAgain' };
  if (trace.result === WORK_TRACE_RESULT.DUPLICATED)
    return { tone: 'fail', msgKey: 'pickingStageAlreadyRecorded' };
  if (trace.warn === WORK_STAGE_WARN.NO_STAGE) return { tone: 'warn', msgKey: 'recordedWithoutStage' };
  if (trace.warn === WORK_STAGE_WARN.STAGE_DISABLED) return { tone: 'warn', msgKey: 'recordedStageDisabled' };
  return { tone: 'success', msgKey: 'recordedStage', params: { stage: trace.labelName ?? '' } };
}

/** The service's reason for a refusal. Nothing for other failures, and for those that were reported already. */
export function extractBizErrorMessage(error: unknown): string | undefined {
  const isRefusal = error instanceof KWError && !error.silent && error.type === NetErrorType.BusinessError;
  return (isRefusal && error.message.trim()) || undefined;
}

const bizFail = (msg: string): WorkTraceFeedback => ({
  tone: 'fail',
  msgKey: 'notRecordedBecause',
  params: { msg },
});

export async function runWorkTraceScan(
  record: (pickingBillId: number) => Promise<WorkTrace | undefined>,
  pickingBillId: number,
): Promise<WorkTraceFeedback> {
  try {
    return resolveWorkTraceFeedback(await record(pickingBillId));
  } catch (error) {
    kwlog(`runWorkTraceScan error, billId=${pickingBillId}, ${error}`);
    const message = extractBizErrorMessage(error);
    return message ? bizFail(message) : resolveWorkTraceFeedback(undefined);
  }
}
