/*
 * Builds the table of React Native's modules and looks them up by name for the client. Most
 * entries answer with fixed values, and others pass the call to the host, which notes what would
 * leave the app, such as an opened link. The sizes of the screen and its bars are worked out once,
 * when the code loads, and several modules share them so that their answers agree. A name without
 * an entry gets an imitation on its first lookup.
 */
import { isPad, systemBars } from '../screen/systemBars';
import { androidRelease } from './androidRelease';
import { animations } from './animations';
import { dom } from './dom';
import { emit } from './events';
import { adopt, host } from './host';
import { imitate, reportMissing, withFallback } from './imitate';
import { networkModules } from './network';
import { files } from './storage';
import { placeOf } from './uiManager';

type Module = Record<string, unknown>;

const { size, textScale, apiLevel } = host.device;
const bars = systemBars(size);
const density = isPad(size) ? 2 : 3;

/**
 * The host gives the size in layout units, while these are pixels. With a density of 3, a size of
 * 360 × 780 becomes 1080 × 2340 at 480 dpi.
 */
const physicalScreen = {
  width: size.width * density,
  height: size.height * density,
  scale: density,
  fontScale: textScale,
  densityDpi: 160 * density,
};

/**
 * The given `getConstants` replaces the one in `imitate`, which returns an empty object.
 */
const withConstants = (name: string, constants: object) => imitate(name, { getConstants: () => constants });

/** Functions without an effect that tests could see. */
const silent = (...names: string[]) => Object.fromEntries(names.map((name) => [name, () => {}]));

/** A module of the host. Its promises and errors must be the client's own. */
const adoptModule = (name: string, module: object) =>
  imitate(
    name,
    Object.fromEntries(
      Object.entries(module).map(([method, work]) => [
        method,
        (...given: unknown[]) => {
          // Anything with a `then` is handed to `adopt`, and other results pass unchanged. The
          // `?.` is for methods that return nothing.
          const result = work(...given);
          return typeof result?.then === 'function' ? adopt(result) : result;
        },
      ]),
    ),
  );

/**
 * Where names collide, the later entry wins: a host module replaces one of `networkModules`, and
 * an entry below replaces both.
 */
const modules: Record<string, Module> = {
  ...networkModules,
  ...Object.fromEntries(
    Object.entries(host.modules).map(([name, module]) => [name, adoptModule(name, module)]),
  ),

  AppState: imitate('AppState', {
    getConstants: () => ({ initialAppState: 'active' }),
    // Calls back at once, before it returns, and not in a later task as a phone would.
    getCurrentAppState: (done: (state: object) => void) => done({ app_state: 'active' }),
  }),
  BlobModule: imitate('BlobModule', {
    createFromParts(parts: readonly object[]) {
      // React Native makes an empty blob to learn whether there are blobs.
      if (parts.length) reportMissing('BlobModule', 'createFromParts');
    },
  }),
  DeviceEventManager: imitate('DeviceEventManager', {
    invokeDefaultBackPressHandler: () => host.noteSystemCall('leave the app'),
  }),
  DeviceInfo: withConstants('DeviceInfo', {
    Dimensions: { windowPhysicalPixels: physicalScreen, screenPhysicalPixels: physicalScreen },
    isEdgeToEdge: true,
  }),
  ExceptionsManager: imitate('ExceptionsManager', {
    // Just the message reaches the host; the stack and the other details are dropped.
    reportException: ({ message }: { message: string }) => host.reportError(message),
  }),
  FrameRateLogger: imitate(
    'FrameRateLogger',
    silent('setGlobalOptions', 'setContext', 'beginScroll', 'endScroll'),
  ),
  ImageLoader: imitate('ImageLoader', {
    // No image is loaded. Each one measures 900 × 1200, whatever its address, so layouts that
    // depend on the size stay the same from run to run.
    getSize: async () => ({ width: 900, height: 1200 }),
    prefetchImage: async () => true,
    queryCache: async () => ({}),
    abortRequest() {},
  }),
  IntentAndroid: imitate('IntentAndroid', {
    // Null means that no link started the app.
    getInitialURL: async () => null,
    canOpenURL: async () => true,
    // Nothing is opened. The host notes the address, and the client is told that it worked.
    async openURL(url: string) {
      host.noteSystemCall(`open ${url}`);
      return true;
    },
    openSettings: async () => host.noteSystemCall('open the settings'),
    sendIntent: async (action: string) => host.noteSystemCall(`intent ${action}`),
  }),
  KeyboardController: imitate('KeyboardController', {
    getConstants: () => ({ keyboardBorderRadius: 0 }),
    setInputMode() {},
    setDefaultMode() {},
    preload() {},
    // Asking the screen to focus nothing takes the place of hiding a keyboard.
    dismiss: () => host.screen.focus(undefined),
    // The position is that on the page, not within the parent. A tag without a place gives zeros,
    // because `placeOf` falls back to `NOWHERE`.
    async viewPositionInWindow(tag: number) {
      const { pageX, pageY, width, height } = placeOf({ tag });
      return { x: pageX, y: pageY, width, height };
    },
  }),
  NativeAnimatedModule: animations,
  NativeAnimatedTurboModule: animations,
  NativeDOMCxx: imitate('NativeDOMCxx', dom),
  NativeMicrotasksCxx: { queueMicrotask: host.queueMicrotask },
  NativePerformanceCxx: imitate('NativePerformanceCxx', { now: host.now }),
  NativeReactNativeFeatureFlagsCxx: withFallback({}, () => () => false),
  PermissionsAndroid: imitate('PermissionsAndroid', {
    checkPermission: async () => true,
    requestPermission: async () => 'granted',
    // Grants whatever is asked: for the names `a` and `b` the answer is `{ a: 'granted', b:
    // 'granted' }`.
    requestMultiplePermissions: async (names: readonly string[]) =>
      Object.fromEntries(names.map((name) => [name, 'granted'])),
    shouldShowRequestPermissionRationale: async () => false,
  }),
  PlatformConstants: withConstants('PlatformConstants', {
    Version: apiLevel,
    Release: androidRelease,
    reactNativeVersion: { major: 0, minor: 0, patch: 0 },
  }),
  RNBackgroundTimer: imitate('RNBackgroundTimer', {
    // The client keeps the function itself and gets back the id in an event when the time is up.
    setTimeout: (id: number, ms: number) => void host.later(() => emit('backgroundTimer.timeout', id), ms),
  }),
  RNCSafeAreaContext: withConstants('RNCSafeAreaContext', {
    initialWindowMetrics: {
      insets: { top: bars.status, right: 0, bottom: bars.navigation, left: 0 },
      frame: { x: 0, y: 0, ...size },
    },
  }),
  // Gestures are not recognised.
  RNGestureHandlerModule: imitate(
    'RNGestureHandlerModule',
    silent(
      'install',
      'createGestureHandler',
      'attachGestureHandler',
      'updateGestureHandler',
      'dropGestureHandler',
      'flushOperations',
    ),
  ),
  RNShare: imitate('RNShare', {
    isBase64File: async (uri: string) => uri.startsWith('data:'),
    async open(content: object) {
      host.noteSystemCall(`share ${JSON.stringify(content)}`);
      return { success: true, message: 'ok' };
    },
  }),
  RNViewShot: imitate('RNViewShot', {
    // The name comes from the number of stored files: with 4 files it is `capture-4.jpg`. Storing
    // the capture raises that number, so a second capture gets a name of its own as long as no
    // file is removed in between.
    async captureRef(_tag: number, options: object) {
      host.noteSystemCall(`capture ${JSON.stringify(options)}`);
      const uri = `file:///data/cache/capture-${files.size}.jpg`;
      files.set(uri, '');
      return uri;
    },
  }),
  SourceCode: withConstants('SourceCode', { scriptURL: 'file:///client' }),
  StatusBarManager: imitate('StatusBarManager', {
    ...silent('setColor', 'setTranslucent', 'setStyle', 'setHidden'),
    // The same height as the top inset in `RNCSafeAreaContext`; the two must agree, or content
    // would be placed wrongly below the bar.
    getConstants: () => ({ HEIGHT: bars.status }),
  }),
};

/** Expo's modules have a registry of their own. No build includes a development launcher or an RFID reader. */
const ABSENT = /^(Expo.*|EXDevLauncher|rfidReader)$/;

/**
 * Returns null for a name in `ABSENT`, which the client can take as a module that is not
 * installed. This test comes before the table, so even a host module whose name starts with `Expo`
 * is not found here.
 */
export function moduleNamed(name: string): Module | null {
  if (ABSENT.test(name)) return null;
  // The imitation is kept, so repeated lookups of a name give the same object.
  modules[name] ??= imitate(name);
  return modules[name];
}
