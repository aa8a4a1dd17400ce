import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import { KWError, type RefusedResult } from '@client/base/request/KWError';
import { VoidedRecord } from '@client/base/request/VoidedRecord';
import { CHANGED_MEANWHILE } from '@client/contract/bills';

interface FailedSave {
  /** Saves in spite of all warnings that the user has accepted. Their ids are joined by ",". */
  skipWarning?(msgIds: string): unknown;
  /** The warnings that were accepted before this attempt. */
  skipped?: string;
  /** Loads the current state, in place of the user's input. Absent where there is nothing to load, as for a new record. */
  reopen?(): unknown;
  /** Whether `reopen` would drop any input, or the names of what it would drop. The question says so. */
  dropsInput?(): boolean | string;
  /** Saves the user's input over `version`. The refusal may name more of what it replaces. */
  saveMine?(version: string, refusal: RefusedResult): unknown;
  /** Stores the input as a new bill, in place of one that was voided. */
  saveAsNew?(): unknown;
}

/** Tells why a save failed. If somebody else was faster, the user can open the record again or, if possible, save anyway. */
export function showSaveFailure(
  error: Error,
  { skipWarning, skipped, reopen, dropsInput, saveMine, saveAsNew }: FailedSave,
): void {
  const refusal = error instanceof KWError ? error.extErrorInfo : undefined;
  const openItAgain = i18n.t('openItAgain');
  const version = refusal?.['version'];
  // A service that warns of it again does not accept the answer, so asking again would not end.
  const isAnswered = skipped?.split(',').includes(String(refusal?.msgId));
  const question = () => {
    const dropped = reopen && dropsInput?.();
    if (!dropped) return error;
    const label = i18n.t('openingAgainDropsInput', { button: openItAgain });
    const text = dropped === true ? label : i18n.t('labelValue', { label, value: dropped });
    return `${error.message}\n\n${text}`;
  };
  if (error instanceof VoidedRecord && saveAsNew) {
    alertHelper.alertConfirm(error, saveAsNew, undefined, { confirmTitle: i18n.t('saveAgain') });
  } else if (skipWarning && refusal?.msgId && Number(refusal.enableSkip) === 1 && !isAnswered) {
    const msgIds = [skipped, refusal.msgId].filter(Boolean).join();
    alertHelper.alertConfirm(error, () => skipWarning(msgIds));
  } else if (refusal?.msgId !== CHANGED_MEANWHILE || (version === undefined && !reopen)) {
    alertHelper.alert(error);
  } else if (version === undefined)
    alertHelper.alertConfirm(question(), reopen, undefined, { confirmTitle: openItAgain });
  else {
    alertHelper.alertConfirm(question(), () => saveMine?.(String(version), refusal), reopen, {
      confirmTitle: i18n.t('saveMine'),
      cancleTitle: openItAgain,
      onBackKey() {},
    });
  }
}
