import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';

/** For `showSaveFailure`: what the user can do with a bill that somebody else has changed since it was loaded. */
export const changedBillChoices = (store: CoreBillFormStore, saveAgain: () => unknown) => ({
  reopen: () => runWithLoading(() => store.reopen()),
  saveMine(version: string, refusal: object) {
    store.overwriteVersion(version, fieldText(refusal, 'settledByOthers'));
    return saveAgain();
  },
});
