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

type Module = Record<string, unknown>;

const POSITION = { latitude: 30.27, longitude: 120.15, accuracy: 20 };

const imitated: Record<string, Module> = {
  ExpoApplication: { nativeApplicationVersion: '0.1.0', nativeBuildVersion: '1', androidId: 'phone' },
  ExpoAudio: sound,
  ExpoClipboard: { setStringAsync: async () => true },
  ExpoCrypto: {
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
const INHERITED = /^(addListener|toJSON|prototype|constructor)$/;

const installed = new Map<string, Module>();

function moduleNamed(name: string): Module | undefined {
  if (ABSENT.test(name)) return undefined;
  const known = host.functions.expo[name];
  const missing = (member: string) => {
    const report = () => {
      if (!INHERITED.test(member)) reportMissing(name, member, known);
    };
    // The client extends classes as soon as it loads a package.
    if (/^[A-Z]/.test(member)) return class extends SharedObject {};
    return () => {
      report();
      return never();
    };
  };
  const module =
    installed.get(name) ?? withFallback(Object.assign(new EventEmitter(), imitated[name]), missing);
  installed.set(name, module as Module);
  return module as Module;
}

const randomDigit = () => Math.floor(Math.random() * 16).toString(16);

export const expo = {
  EventEmitter,
  SharedObject,
  SharedRef,
  NativeModule: EventEmitter,
  modules: withFallback({}, moduleNamed),
  uuidv4: () => 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, randomDigit),
  getViewConfig: (module: string) => ({
    validAttributes: Object.fromEntries((host.functions.viewProps[module] ?? []).map((name) => [name, true])),
    directEventTypes: {},
  }),
};
