import { startBackgroundTimer } from '@client/platform/background-timer';
import { Constants } from './constants';
import { PrintError } from './PrintError';

/** Keeps running while the app is in the background. */
export const sleep = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => startBackgroundTimer(resolve, milliseconds));

const timeOutError = () => new PrintError(Constants.BLE_CONN_TIME_OUT);

/** Settles like `work`, or rejects with the result of `onTimeout` if that takes too long. Leaves no timer behind. */
export function withTimeout<Result>(
  work: Promise<Result>,
  milliseconds: number,
  onTimeout: () => Error = timeOutError,
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const cancel = startBackgroundTimer(() => reject(onTimeout()), milliseconds);
    work.then(resolve, reject).finally(cancel);
  });
}
