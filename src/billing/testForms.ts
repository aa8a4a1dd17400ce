import { container, type StoreClass } from '@client/base/container/storeContainer';
import { keyValueStore } from '@client/platform/key-value/simulator';
import type { CoreBillFormStore } from './CoreBillFormStore';

const opened: CoreBillFormStore[] = [];

/** For tests: a form with the bill `pk`, or with a new one. Call `dropDrafts` after the test. */
export async function openForm<Store extends CoreBillFormStore>(
  Form: new (...args: never[]) => Store,
  pk = '',
): Promise<Store> {
  const form = container.resolve(Form as StoreClass<Store>);
  opened.push(form);
  form.setID(pk);
  if (pk) await form.loadForm();
  else form.setModel(null);
  return form;
}

/** For tests: the drafts of all bills, as text by key. */
export const storedDrafts = (): Map<string, string> =>
  new Map([...keyValueStore.values].filter(([key]) => key.startsWith('CacheForm-')));

/** For tests: ends the draft timers of the stores, empties their list, and removes all drafts. Default: all of `openForm`. */
export function dropDrafts(stores = opened): void {
  for (const store of stores.splice(0)) store.draft.cancelTimer();
  for (const key of storedDrafts().keys()) keyValueStore.values.delete(key);
}
