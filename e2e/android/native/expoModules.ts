/*
 * Builds the global object through which the client reaches Expo's native modules. `moduleNamed`
 * creates a module on first use and keeps it in `installed`. Each one is an event emitter with the
 * members from `imitated` copied onto it, and whatever it still lacks is answered by a fallback
 * that reports the gap. A module without imitation thus still exists, and shows up in the reports
 * once it is used.
 */
import { granted } from '../hardware/permission';
import { pictureModules } from '../hardware/pictures';
import { sound } from '../hardware/sound';
import { isPad } from '../screen/systemBars';
import { androidRelease } from './androidRelease';
import { fileSystem } from './expo/fileSystem';
import { requests } from './expo/requests';
import { EventEmitter, SharedObject, SharedRef } from './expo/sharedObjects';
import { sqlite } from './expo/sqlite';
import { host } from './host';
import { never, reportMissing, withFallback } from './imitate';

const POSITION = { latitude: 30.27, longitude: 120.15, accuracy: 20 };

const imitated: Record<string, object> = {
  ExpoApplication: { nativeApplicationVersion: '0.1.0', nativeBuildVersion: '1', androidId: 'phone' },
  ExpoAudio: sound,
  ExpoClipboard: { setStringAsync: async () => true },
  ExpoCrypto: {
    // Fills the given array in place, with one value from 0 to 255 per byte.
    getRandomValues(bytes: Uint8Array) {
      for (let index = 0; index < bytes.length; index += 1) bytes[index] = Math.floor(Math.random() * 256);
    },
  },
  ExpoDevice: {
    brand: 'Phone',
    modelName: 'One',
    osName: 'Android',
    osVersion: androidRelease,
    deviceType: isPad(host.device.size) ? 2 : 1,
    totalMemory: 8e9,
    platformApiLevel: host.device.apiLevel,
  },
  ExpoFetchModule: requests,
  ExpoLocalization: { getLocales: () => [{ languageCode: 'en' }], getCalendars: () => [{}] },
  ExpoLocalAuthentication: { hasHardwareAsync: async () => false },
  ExpoLocation: {
    requestForegroundPermissionsAsync: granted,
    getForegroundPermissionsAsync: granted,
    hasServicesEnabledAsync: async () => true,
    getProviderStatusAsync: async () => ({ locationServicesEnabled: true }),
    // The place is fixed, but the time is that of the call, so the position counts as fresh.
    getCurrentPositionAsync: async () => ({ coords: POSITION, timestamp: Date.now() }),
  },
  ExpoNotificationChannelManager: { setNotificationChannelAsync: async () => ({}) },
  ExpoNotificationPermissionsModule: { requestPermissionsAsync: granted, getPermissionsAsync: granted },
  ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
  ExpoPushTokenManager: { getDevicePushTokenAsync: async () => 'token' },
  ExpoSQLite: sqlite,
  ExponentConstants: { manifest: '{}' },
  FileSystem: fileSystem,
  ...pictureModules,
};

/** Modules of packages that the client does not install. */
const ABSENT = /^(Expo(AppMetrics|Go|Observe|Updates)|NativeModulesProxy)$/;

/**
 * Keeps one object per name, so that listeners added through one access are there at the next.
 */
const installed = new Map<string, object>();

function install(name: string): object {
  // Also passes on what `host.functions.expo` holds for this module, which is undefined for a name
  // it lacks.
  const report = (member: string) => reportMissing(name, member, host.functions.expo[name]);
  return withFallback(Object.assign(new EventEmitter(), imitated[name]), (member) => {
    // A capital first letter tells classes from functions, as the member's name is all there is to
    // go by.
    const isClass = /^[A-Z]/.test(member);
    if (!isClass) {
      // Reading the member reports nothing; only calling it does. The caller gets what `never`
      // returns.
      return () => {
        report(member);
        return never();
      };
    }
    // The client extends a package's classes when it loads the package, and may never use them.
    return class extends SharedObject {
      constructor() {
        super();
        report(member);
      }
    };
  });
}

function moduleNamed(name: string): object | undefined {
  // Undefined makes the module look absent, where any other unknown name gets an object with
  // fallbacks.
  if (ABSENT.test(name)) return undefined;
  const module = installed.get(name) ?? install(name);
  installed.set(name, module);
  return module;
}

const randomDigit = () => Math.floor(Math.random() * 16).toString(16);

export const expo = {
  EventEmitter,
  SharedObject,
  SharedRef,
  NativeModule: EventEmitter,
  modules: withFallback({}, moduleNamed),
  // The replacement function runs once for each "x", so every digit is drawn anew, while the fixed
  // 4 and 8 keep the form of a version 4 UUID.
  uuidv4: () => 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, randomDigit),
  // Turns a list of prop names such as ["color"] into { color: true }. A view without a list gets
  // no valid attributes.
  getViewConfig: (module: string) => ({
    validAttributes: Object.fromEntries((host.functions.viewProps[module] ?? []).map((name) => [name, true])),
    directEventTypes: {},
  }),
};
