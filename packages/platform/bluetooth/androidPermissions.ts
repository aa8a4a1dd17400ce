import { hasServicesEnabledAsync } from 'expo-location';
import { PermissionsAndroid, Platform } from 'react-native';
import { BluetoothError } from './BluetoothError';
import type { BluetoothPermissions } from './types';

const { PERMISSIONS, RESULTS } = PermissionsAndroid;

const needsRuntimePermission = () => Number(Platform.Version) >= 31;

/** The native libraries crash with a SecurityException when they are called without the permissions. */
export async function assertBluetoothPermission(): Promise<void> {
  if (!needsRuntimePermission()) return;
  const granted = await Promise.all([
    PermissionsAndroid.check(PERMISSIONS.BLUETOOTH_CONNECT),
    PermissionsAndroid.check(PERMISSIONS.BLUETOOTH_SCAN),
  ]);
  if (granted.includes(false)) throw new BluetoothError('noPermission');
}

export const androidPermissions: BluetoothPermissions = {
  async requestBluetooth() {
    if (!needsRuntimePermission()) return true;
    const connect = await PermissionsAndroid.request(PERMISSIONS.BLUETOOTH_CONNECT);
    const scan = await PermissionsAndroid.request(PERMISSIONS.BLUETOOTH_SCAN);
    return connect === RESULTS.GRANTED && scan === RESULTS.GRANTED;
  },

  async requestLocation(rationale) {
    return (
      (await PermissionsAndroid.request(PERMISSIONS.ACCESS_FINE_LOCATION, rationale)) === RESULTS.GRANTED
    );
  },

  isLocationOn: () => hasServicesEnabledAsync(),
};
