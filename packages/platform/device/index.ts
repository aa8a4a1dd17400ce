/*
 * Takes the device's values from Expo's modules once, at load, and replaces missing ones with
 * defaults, so that callers need no null checks. The id and the heap usage are instead read at
 * each access.
 */
import * as Application from 'expo-application';
import * as Device from 'expo-device';
import type { DeviceInfo } from './types';

interface Engine {
  HermesInternal?: { getInstrumentedStats?(): Record<string, number> };
}

export const deviceInfo: DeviceInfo = {
  brand: Device.brand ?? '',
  model: Device.modelName ?? '',
  name: Device.deviceName ?? `${Device.brand ?? ''} ${Device.modelName ?? ''}`.trim(),
  get uniqueId() {
    return Application.getAndroidId();
  },
  systemName: Device.osName ?? 'Android',
  systemVersion: Device.osVersion ?? '',
  apiLevel: Device.platformApiLevel ?? 0,
  appVersion: Application.nativeApplicationVersion ?? '',
  buildNumber: Application.nativeBuildVersion ?? '',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  totalMemory: Device.totalMemory ?? 0,
  // Another engine than Hermes, a missing function or a missing key all end in 0.
  usedMemory: () => (globalThis as Engine).HermesInternal?.getInstrumentedStats?.()['js_allocatedBytes'] ?? 0,
};
