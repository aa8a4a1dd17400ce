import { loadStored } from '@client/base/storage/loadStored';
import { recordOf } from '@client/base/storage/shapes';
import { keyValueStore } from '@client/platform/key-value';
import { otherTabs } from '@client/platform/other-tabs';
import type { DraftRecord } from './draftRecord';

let count = 0;

/** The key for the draft of one bill. Later keys sort behind earlier ones. */
export const newDraftKey = (formKey: string): string =>
  otherTabs.ownKey(`${formKey}@${Date.now()}-${++count}`);

export const isDraftOf = (formKey: string, key: string): boolean => key.split('@')[0] === formKey;

/** The keys of the drafts that the user has postponed since the app was started, in this order. */
const postponed = new Set<string>();

/** The form's other drafts are offered before this one. */
export function postponeDraft(key: string) {
  postponed.delete(key);
  postponed.add(key);
}

/** The latest wanted draft of a form that no other browser tab uses, and its key. Postponed ones come last. */
export async function findDraft(
  formKey: string,
  isWanted: (draft: DraftRecord) => boolean,
): Promise<{ key: string; draft: DraftRecord } | undefined> {
  const keys = (await keyValueStore.keys()).filter((key) => isDraftOf(formKey, key));
  const order = [...postponed];
  const latestFirst = keys.sort().reverse();
  for (const key of latestFirst.sort((a, b) => order.indexOf(a) - order.indexOf(b))) {
    const draft = await loadStored(key, recordOf<DraftRecord>());
    if (draft && isWanted(draft) && (await otherTabs.takeOver(key))) return { key, draft };
  }
  return undefined;
}
