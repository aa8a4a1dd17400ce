/*
 * Asks for location access, then Bluetooth access, then checks that location is switched on, and
 * stops at the first refusal so that the user reads one reason at a time.
 */
import { i18n } from '@client/base/i18n/i18n';
import { bluetooth } from '@client/platform/bluetooth';
import { osRules } from '../sdk/osRules';
import { PrintCode, PrintError } from '../sdk/PrintError';

/** Asks for what a scan needs on Android and HarmonyOS, and rejects with a sentence for the user. */
export async function requestScanPermissions(): Promise<void> {
  const { needsLocationPermission, needsLocationService } = osRules();
  const { permissions } = bluetooth;
  // Where the system needs no location permission, the Bluetooth request below is skipped too.
  if (!needsLocationPermission) return;
  const hasLocation = await permissions.requestLocation({
    title: i18n.t('_print.scan.permissionTitle'),
    message: i18n.t('_print.scan.permissionReason'),
    buttonNeutral: i18n.t('_print.sdk.later'),
    buttonNegative: i18n.t('cancel'),
    buttonPositive: i18n.t('_print.sdk.agree'),
  });
  if (!hasLocation) throw new PrintError(i18n.t('_print.scan.noLocation'));
  if (!(await permissions.requestBluetooth())) {
    throw new PrintError(i18n.t('_print.scan.noBluetooth'), PrintCode.noPermission);
  }
  // Checked last, since a granted permission does not mean that the location service is on.
  if (needsLocationService && !(await permissions.isLocationOn())) {
    throw new PrintError(i18n.t('_print.scan.locationServiceOff'));
  }
}
