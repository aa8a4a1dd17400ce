/*
 * Holds one shared object, so a value that a test changes stays changed until it is set back;
 * `Writable` removes the interface's `readonly` for this.
 */
import type { DeviceInfo } from './types';

type Writable<T> = { -readonly [Key in keyof T]: T[Key] };

/** A phone whose values a test can change. */
export const deviceInfo: Writable<DeviceInfo> = {
  brand: 'Acme',
  model: 'One',
  name: "Ann's phone",
  uniqueId: '0123456789abcdef',
  systemName: 'Android',
  systemVersion: '14',
  apiLevel: 34,
  appVersion: '1.0.0',
  buildNumber: '1',
  isTablet: false,
  totalMemory: 4 * 2 ** 30,
  usedMemory: () => 64 * 2 ** 20,
};
