export enum BiometryTypes {
  Biometrics = 'Biometrics',
  FaceID = 'FaceID',
  TouchID = 'TouchID',
}

/** Why a device offers no biometric check. */
export enum UnavailableType {
  HW_UNAVAILABLE = 'HW_UNAVAILABLE',
  NONE_ENROLLED = 'NONE_ENROLLED',
  SECURITY_UPDATE_REQUIRED = 'SECURITY_UPDATE_REQUIRED:',
  UNKNOWN = 'UNKNOWN',
}

export enum AuthErrorCode {
  AUTH_FAILED = 'AUTH_FAILED',
  NOT_AVAILABLE = 'NOT_AVAILABLE',
  AUTH_ERROR = 'AUTH_ERROR',
}

export interface AuthAvailability {
  available: boolean;
  biometryType?: BiometryTypes;
  error?: string;
}

export interface AuthOptions {
  /** What the system's dialog asks for. */
  title?: string;
  cancelTitle?: string;
}

/** The user was not recognised, or could not be asked. */
export class BiometricError extends Error {
  override readonly name = 'BiometricError';

  constructor(readonly code: AuthErrorCode) {
    super(code);
  }
}

export interface Biometrics {
  isAuthAvailable(): Promise<AuthAvailability>;
  /** Settles once the user was recognised; fails with a `BiometricError`. */
  authWithBiometric(options?: AuthOptions): Promise<void>;
  /** Opens the system's page on which fingerprints and faces are set up. */
  goToBiometrySetting(): Promise<void>;
}
