import { host } from './host';

const { apiLevel } = host.device;

/** The version that users know, such as "14". Android 12 has two API levels, 31 and 32. */
export const androidRelease = String(apiLevel - (apiLevel < 32 ? 19 : 20));
