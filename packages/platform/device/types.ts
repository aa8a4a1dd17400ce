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
  /** In bytes; 0 when the device doesn't tell. */
  readonly totalMemory: number;
  /** What the client's own objects take at this moment, in bytes; 0 when the device doesn't tell. */
  usedMemory(): number;
}
