export interface BiometryConfig {
  isOpenBiometry: boolean;
  hasPwd?: boolean;
  /** Replayed after a successful check; lives in the secure store only. */
  password?: string;
  /** How many more times the home screen may offer biometric login. */
  notiTimes: number;
}

export interface BiometryInfo {
  account?: string;
  /** What the device offers, or why it offers nothing. */
  biometryType?: string;
  configByUser: Record<string, BiometryConfig>;
}
