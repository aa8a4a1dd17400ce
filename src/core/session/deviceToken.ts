/*
 * Reads the stored token, or makes and saves a new one, and shares a single promise for it among
 * later callers.
 */
import { loadStored } from '@client/base/storage/loadStored';
import { localStorage } from '@client/base/storage/localStorage';
import { isText } from '@client/base/storage/shapes';
import dayjs from 'dayjs';

const key = 'randomTokenOA';

let asked: Promise<string> | undefined;

function makeToken(): string {
  const digits = Array.from({ length: 5 }, () => Math.floor(Math.random() * 10));
  const data = dayjs().format('YYYYMMDDhhmmss') + digits.join('');
  localStorage.save({ key, data });
  return data;
}

/** Identifies this installation. Generated once, even with concurrent callers. */
export function getDeviceToken(): Promise<string> {
  // The promise is assigned before loading finishes, so a second caller meanwhile cannot start
  // another makeToken.
  asked ??= loadStored(key, isText).then((token) => token ?? makeToken());
  return asked;
}
