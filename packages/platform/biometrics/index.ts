/*
 * Checks for and prompts for biometrics through Expo's local authentication, translating its
 * results into the shared types. Availability is decided in order: hardware, then enrolment, then
 * the kind of sensor. A failed prompt becomes a BiometricError.
 */
import {
  AuthenticationType,
  authenticateAsync,
  getEnrolledLevelAsync,
  hasHardwareAsync,
  isEnrolledAsync,
  SecurityLevel,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';
import { Linking, Platform } from 'react-native';
import { AuthErrorCode, BiometricError, type Biometrics, BiometryTypes, UnavailableType } from './types';

async function biometryType(): Promise<BiometryTypes> {
  const types = await supportedAuthenticationTypesAsync();
  // Several supported types give the general value; a single type other than face, or an empty
  // list, is reported as TouchID.
  if (types.length > 1) return BiometryTypes.Biometrics;
  return types[0] === AuthenticationType.FACIAL_RECOGNITION ? BiometryTypes.FaceID : BiometryTypes.TouchID;
}

/**
 * Codes missing here, such as that of a cancelled prompt, become AUTH_ERROR.
 */
const codes: Record<string, AuthErrorCode> = {
  authentication_failed: AuthErrorCode.AUTH_FAILED,
  not_available: AuthErrorCode.NOT_AVAILABLE,
  not_enrolled: AuthErrorCode.NOT_AVAILABLE,
};

export const biometrics: Biometrics = {
  async isAuthAvailable() {
    if (!(await hasHardwareAsync())) return { available: false, error: UnavailableType.HW_UNAVAILABLE };
    // The level must exceed SECRET because a PIN or passcode alone is not a biometric.
    const isEnrolled = (await isEnrolledAsync()) && (await getEnrolledLevelAsync()) > SecurityLevel.SECRET;
    if (!isEnrolled) return { available: false, error: UnavailableType.NONE_ENROLLED };
    return { available: true, biometryType: await biometryType() };
  },

  async authWithBiometric({ title, cancelTitle } = {}) {
    const result = await authenticateAsync({
      ...(title && { promptMessage: title }),
      cancelLabel: cancelTitle,
      // The device passcode would let in anyone who knows it.
      disableDeviceFallback: true,
    });
    if (!result.success) throw new BiometricError(codes[result.error] ?? AuthErrorCode.AUTH_ERROR);
  },

  async goToBiometrySetting() {
    if (Platform.OS !== 'android') return Linking.openSettings();
    // Falls back to the general settings when the enrolment screen can't be opened.
    return Linking.sendIntent('android.settings.BIOMETRIC_ENROLL').catch(() =>
      Linking.sendIntent('android.settings.SETTINGS'),
    );
  },
};
