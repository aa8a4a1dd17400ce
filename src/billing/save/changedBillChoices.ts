import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { isRefusal } from '@client/base/request/KWError';
import { fieldText } from '../billRecord';
import type { CoreBillFormStore } from '../CoreBillFormStore';

/** If nothing is left to save, such as the sale of a delivered order, the form becomes empty, as after a failed first load. */
async function openAgain(store: CoreBillFormStore) {
  try {
    await store.reopen();
  } catch (error) {
    if (isRefusal(error)) {
      store.setModel(null);
      store.setShowConfirm(false);
    }
    throw error;
  }
}

/** For `showSaveFailure`: what the user can do with a bill that somebody else has changed or voided since. */
export const changedBillChoices = (store: CoreBillFormStore, saveAgain: () => unknown) => ({
  // Absent for a new bill, which may be refused because of a change of an earlier one.
  reopen: store.id || store.storedAttempt ? () => runWithLoading(() => openAgain(store)) : undefined,
  dropsInput: () => store.droppedOnReopen,
  async saveMine(version: string, refusal: object) {
    const { ok } = await runWithLoading(() => store.saveOver(version, fieldText(refusal, 'settledByOthers')));
    return ok && saveAgain();
  },
  async saveAsNew() {
    await store.continueAsNew();
    return saveAgain();
  },
});
