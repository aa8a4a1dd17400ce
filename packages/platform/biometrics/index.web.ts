import { AuthErrorCode, BiometricError, type Biometrics, UnavailableType } from './types';

/** Unavailable: the web client stores no password for biometrics to unlock. */
export const biometrics: Biometrics = {
  isAuthAvailable: async () => ({ available: false, error: UnavailableType.HW_UNAVAILABLE }),
  async authWithBiometric() {
    throw new BiometricError(AuthErrorCode.NOT_AVAILABLE);
  },
  async goToBiometrySetting() {},
};
