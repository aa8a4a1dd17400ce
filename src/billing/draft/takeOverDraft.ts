import { localStorage } from '@client/base/storage/localStorage';
import { keyValueStore } from '@client/platform/key-value';
import { otherTabs } from '@client/platform/other-tabs';

/** Moves a draft that was put aside or that a closed browser tab has left, if there is one, to this tab's key. */
export async function takeOverDraft(baseKey: string): Promise<void> {
  const ownKey = otherTabs.ownKey(baseKey);
  for (const key of await keyValueStore.keys()) {
    if (key === ownKey || key.split('@')[0] !== baseKey || !(await otherTabs.takeOver(key))) continue;
    await localStorage.save({ key: ownKey, data: await localStorage.load({ key }) });
    await localStorage.remove({ key });
    return;
  }
}
