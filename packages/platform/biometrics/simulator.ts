import {
  type AuthAvailability,
  type AuthErrorCode,
  BiometricError,
  type Biometrics,
  BiometryTypes,
} from './types';

/** A device whose answers a test sets. */
class BiometricsSimulator implements Biometrics {
  availability: AuthAvailability = { available: true, biometryType: BiometryTypes.TouchID };
  /** The next checks fail with it. */
  failure?: AuthErrorCode;

  isAuthAvailable = async () => this.availability;

  authWithBiometric = async () => {
    if (this.failure) throw new BiometricError(this.failure);
  };

  goToBiometrySetting = async () => {};
}

export const biometrics = new BiometricsSimulator();
