export interface DeviceInfo {
  readonly brand: string;
  readonly model: string;
  /** Stays the same for this installation. */
  readonly uniqueId: string;
  readonly systemName: string;
  readonly systemVersion: string;
  /** The Android API level; 0 elsewhere. */
  readonly apiLevel: number;
  readonly appVersion: string;
  readonly buildNumber: string;
  readonly isTablet: boolean;
  /** In bytes; 0 if unknown. */
  readonly totalMemory: number;
  /** Current JavaScript heap usage in bytes; 0 if unknown. */
  usedMemory(): number;
}
