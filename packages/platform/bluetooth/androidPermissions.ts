import { hasServicesEnabledAsync } from 'expo-location';
import { Alert, NativeModules, PermissionsAndroid, Platform } from 'react-native';
import { BluetoothError } from './BluetoothError';
import type { BluetoothPermissions, PermissionRationale } from './types';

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

/** Shows the reason if the user has refused before. React Native does so only for requests of a single permission. */
async function explainAfterRefusal({ title, message, ...buttons }: PermissionRationale): Promise<void> {
  const { ACCESS_FINE_LOCATION } = PERMISSIONS;
  if (!(await NativeModules.PermissionsAndroid.shouldShowRequestPermissionRationale(ACCESS_FINE_LOCATION)))
    return;
  await new Promise<void>((resolve) => {
    const texts = [buttons.buttonNeutral, buttons.buttonNegative, buttons.buttonPositive];
    Alert.alert(
      title,
      message,
      texts.map((text) => ({ text, onPress: () => resolve() })),
      { onDismiss: resolve },
    );
  });
}

export const androidPermissions: BluetoothPermissions = {
  async requestBluetooth() {
    if (!needsRuntimePermission()) return true;
    const connect = await PermissionsAndroid.request(PERMISSIONS.BLUETOOTH_CONNECT);
    const scan = await PermissionsAndroid.request(PERMISSIONS.BLUETOOTH_SCAN);
    return connect === RESULTS.GRANTED && scan === RESULTS.GRANTED;
  },

  async requestLocation(rationale) {
    const { ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION } = PERMISSIONS;
    if (rationale) await explainAfterRefusal(rationale);
    // Some releases of Android 12 ignore a request for the fine permission alone.
    const answers = await PermissionsAndroid.requestMultiple([ACCESS_FINE_LOCATION, ACCESS_COARSE_LOCATION]);
    return answers[ACCESS_FINE_LOCATION] === RESULTS.GRANTED;
  },

  isLocationOn: () => hasServicesEnabledAsync(),
};
