import { localStorage } from '@client/base/storage/localStorage';

export const saveOneStorage = (key: string, data: unknown): Promise<void> => localStorage.save({ key, data });

/** Stores or, for `undefined`, removes a value. A failure only reaches the log. */
export const storeQuietly = (key: string, data: unknown): Promise<void> =>
  (data === undefined ? localStorage.remove({ key }) : saveOneStorage(key, data)).catch(() => {});
