import type { DeviceVerifyData } from '@client/contract/userData';

/** The prefix by which a colleague's client recognises a device authorisation code. */
export const DEVICE_AUTH_PREFIX = 'vek-device:';

export const deviceAuthCode = (data: DeviceVerifyData) => DEVICE_AUTH_PREFIX + JSON.stringify(data);
