/*
 * Reads the position and the Wi-Fi state for the daily report. Both functions check the location
 * permission first and turn any failure into an empty object, so the report can spread the results
 * and go out without them.
 */
import { deviceLocation } from '@client/platform/location';
import { networkInfo } from '@client/platform/network';

/** The position and the Wi-Fi name need location permission. This never prompts for it. */
export async function getLocationInfo(): Promise<{ latitude?: number; longitude?: number }> {
  try {
    if (!(await deviceLocation.isAllowed())) return {};
    const { latitude, longitude } = (await deviceLocation.current()).coords;
    return { latitude, longitude };
  } catch {
    return {};
  }
}

export async function getWifiInfo(): Promise<{ wifiName?: string; wifiSignalGrade?: number | '' }> {
  try {
    // Without permission both fields are present but blank, whereas after an error they are absent
    // from the report.
    if (!(await deviceLocation.isAllowed())) return { wifiName: '', wifiSignalGrade: '' };
    const { wifiName, wifiStrength } = await networkInfo.current();
    return { wifiName, wifiSignalGrade: wifiStrength };
  } catch {
    return {};
  }
}
