import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';

/** For `showSaveFailure`: what the user can do with a bill that somebody else has changed since it was loaded. */
export const changedBillChoices = (store: CoreBillFormStore, saveAgain: () => unknown) => ({
  // Absent for a new bill, which may be refused because of a change of an earlier one.
  reopen: store.id || store.storedAttempt ? () => runWithLoading(() => store.reopen()) : undefined,
  saveMine(version: string, refusal: object) {
    store.overwriteVersion(version, fieldText(refusal, 'settledByOthers'));
    return saveAgain();
  },
});
