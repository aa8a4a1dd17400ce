import type { DeviceVerifyData } from '@client/contract/userData';

/** Marks the code by which a colleague's client knows that a device asks to be allowed. */
export const DEVICE_AUTH_PREFIX = 'vek-device:';

export const deviceAuthCode = (data: DeviceVerifyData) => DEVICE_AUTH_PREFIX + JSON.stringify(data);
