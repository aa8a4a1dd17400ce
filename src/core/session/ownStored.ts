import { container } from '@client/base/container/storeContainer';
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText, recordOf, type Shape } from '@client/base/storage/shapes';
import { UserStore } from './UserStore';

interface Owned {
  owner: string;
  value: unknown;
}

const isOwned = recordOf<Owned>({ owner: isText });
const currentOwner = () => container.resolve(UserStore).getUserIdentifier();

/** Stores a value of the current user in the current company, on a device that other people may use too. */
export const saveOwn = (key: string, value: unknown): Promise<void> =>
  localStorage.save({ key, data: { owner: currentOwner(), value } });

/** The current user's value, or nothing when it is absent, somebody else's or of another shape. */
export async function loadOwn<Value>(key: string, isValue: Shape<Value>): Promise<Value | undefined> {
  const stored = await loadStored(key, isOwned);
  return stored?.owner === currentOwner() && isValue(stored.value) ? stored.value : undefined;
}
