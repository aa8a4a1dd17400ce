import { localStorage } from '@client/base/storage/localStorage';

/** Undefined if nothing is stored or the store fails. */
export const getStorageByKey = <Value>(key: string): Promise<Value | undefined> =>
  localStorage.load<Value>({ key }).catch(() => undefined);

export const saveOneStorage = (key: string, data: unknown): Promise<void> => localStorage.save({ key, data });

/** Stores or, for `undefined`, removes a value. A failure only reaches the log. */
export const storeQuietly = (key: string, data: unknown): Promise<void> =>
  (data === undefined ? localStorage.remove({ key }) : saveOneStorage(key, data)).catch(() => {});
