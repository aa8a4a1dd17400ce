import { AuthErrorCode, BiometricError, type Biometrics, UnavailableType } from './types';

/** A browser recognises nobody for a page that keeps no password. */
export const biometrics: Biometrics = {
  isAuthAvailable: async () => ({ available: false, error: UnavailableType.HW_UNAVAILABLE }),
  async authWithBiometric() {
    throw new BiometricError(AuthErrorCode.NOT_AVAILABLE);
  },
  async goToBiometrySetting() {},
};
