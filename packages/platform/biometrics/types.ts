export enum BiometryTypes {
  Biometrics = 'Biometrics',
  FaceID = 'FaceID',
  TouchID = 'TouchID',
}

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
  /** The prompt in the system dialog. */
  title?: string;
  cancelTitle?: string;
}

/** The user was not recognised, or the check could not run. */
export class BiometricError extends Error {
  override readonly name = 'BiometricError';

  constructor(readonly code: AuthErrorCode) {
    super(code);
  }
}

export interface Biometrics {
  isAuthAvailable(): Promise<AuthAvailability>;
  /** Resolves when the user is recognised; otherwise rejects with a `BiometricError`. */
  authWithBiometric(options?: AuthOptions): Promise<void>;
  /** Opens the system settings for fingerprint and face enrolment. */
  goToBiometrySetting(): Promise<void>;
}
