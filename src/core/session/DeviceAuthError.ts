import type { DeviceVerifyData } from '@client/contract/userData';

export const DeviceAuthErrorCode = 'DeviceAuthError';

/** The service rejects this device until it is authorised. */
export class DeviceAuthError extends Error {
  readonly code = DeviceAuthErrorCode;

  /** `deviceVerifyData` is what the authorisation QR code shows. */
  constructor(readonly deviceVerifyData: DeviceVerifyData) {
    super('device not authorised');
    this.name = DeviceAuthErrorCode;
  }
}
