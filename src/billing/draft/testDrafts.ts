import type { CoreBillFormStore } from '../CoreBillFormStore';

/** For tests: removes the drafts of the stores, and empties the list. */
export function dropDrafts(stores: CoreBillFormStore[]): void {
  for (const store of stores.splice(0)) {
    store.draft.cancelTimer();
    store.forceCleanCache();
  }
}
