import {
  type AuthAvailability,
  type AuthErrorCode,
  BiometricError,
  type Biometrics,
  BiometryTypes,
} from './types';

/** A device whose results a test can set. */
class BiometricsSimulator implements Biometrics {
  availability: AuthAvailability = { available: true, biometryType: BiometryTypes.TouchID };
  /** If set, subsequent checks fail with this code. */
  failure?: AuthErrorCode;

  isAuthAvailable = async () => this.availability;

  authWithBiometric = async () => {
    if (this.failure) throw new BiometricError(this.failure);
  };

  goToBiometrySetting = async () => {};
}

export const biometrics = new BiometricsSimulator();
