import { i18n } from '@client/base/i18n/i18n';
import { isBluetoothError } from '@client/platform/bluetooth/BluetoothError';
import { UnavailableError } from '@client/platform/unavailable';
import { Constants } from './constants';

export enum PrintCode {
  printed = 0,
  /** No printer is matched, or no printer model is chosen. */
  noPrinter = -1,
  /** A task failed in the queue. */
  taskFailed = -9,
  /** The transient connect failure of iOS. */
  connectInterrupted = 3,
  connectFailed = 100,
  noPermission = 101,
  adapterOff = 102,
  /** The device has no Bluetooth at all. */
  unavailable = 103,
  unreachable = 999,
}

/** `message` is for the user and in the current language; code compares `code`. */
export class PrintError extends Error {
  override readonly name = 'PrintError';

  constructor(
    message: string,
    readonly code?: PrintCode,
  ) {
    super(message);
  }

  /** The transports' name for `code`. */
  get errorCode(): PrintCode | undefined {
    return this.code;
  }
}

export const codeOf = (error: unknown): PrintCode | undefined =>
  error instanceof PrintError ? error.code : undefined;

export const unavailableError = () => new PrintError(i18n.t('_print.unavailable'), PrintCode.unavailable);

const RADIO_CODES: readonly unknown[] = [PrintCode.noPermission, PrintCode.adapterOff, PrintCode.unavailable];

/** The failure as a `PrintError` if the phone's own Bluetooth caused it, so that no retry can help. */
export function radioFailure(error: unknown): PrintError | undefined {
  if (error instanceof PrintError) return RADIO_CODES.includes(error.code) ? error : undefined;
  if (error instanceof UnavailableError) return unavailableError();
  if (isBluetoothError(error, 'noPermission')) {
    return new PrintError(Constants.BLE_NO_PERMISSION, PrintCode.noPermission);
  }
  if (isBluetoothError(error, 'adapterOff'))
    return new PrintError(Constants.BLE_NOT_OPEN, PrintCode.adapterOff);
  return undefined;
}
