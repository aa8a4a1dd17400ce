export interface DeviceInfo {
  readonly brand: string;
  readonly model: string;
  /** The name that the user gave the device, or else its brand and model. */
  readonly name: string;
  /** Stays the same for this installation. */
  readonly uniqueId: string;
  readonly systemName: string;
  readonly systemVersion: string;
  /** The Android API level; 0 elsewhere. */
  readonly apiLevel: number;
  readonly appVersion: string;
  readonly buildNumber: string;
  readonly isTablet: boolean;
  /** Makes the device count as a foldable with these safe-area insets. Only tests and the serving machine set it. */
  readonly simulatedFoldable?: { insets: { top: number; right: number; bottom: number; left: number } };
  /** In bytes; 0 if unknown. */
  readonly totalMemory: number;
  /** Current JavaScript heap usage in bytes; 0 if unknown. */
  usedMemory(): number;
}
