import type { NativeSide } from '../NativeSide';
import { engineGlobals, noteRejection, noteThrown, removeMissingFeatures } from './engine';
import { emit, registerCallableModule, runApplication } from './events';
import { expo } from './expoModules';
import { withFallback } from './imitate';
import { moduleNamed } from './reactNativeModules';
import { files, readText } from './storage';
import { find, invalidateLayout, places, tell, uiManager, views } from './uiManager';
import { emitToWorklets, workletGlobals } from './worklets';

/** The native side as `AndroidPhone` controls it. */
export interface RunningNativeSide extends NativeSide {
  /** Opens the client, after its script has run. */
  open(): void;
  /** Tells the client of a rejected promise that it did not handle. */
  noteRejection(error: unknown): void;
  /** Tells the client of an error that it did not catch. */
  noteThrown(error: unknown): void;
  /** The contents of the client's log files. */
  log(): string;
}

removeMissingFeatures();

Object.assign(globalThis, {
  ...engineGlobals,
  ...workletGlobals,
  global: globalThis,
  window: globalThis,
  RN$Bridgeless: true,
  RN$registerCallableModule: registerCallableModule,
  RN$LegacyInterop_UIManager_getConstants: () => ({}),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => ({}),
  __turboModuleProxy: moduleNamed,
  nativeModuleProxy: withFallback({}, (name) => moduleNamed(name) ?? undefined),
  nativeFabricUIManager: uiManager,
  expo,
});

export const nativeSide: RunningNativeSide = {
  get views() {
    return views();
  },
  places,
  invalidateLayout,
  find,
  tell,
  emit,
  emitToWorklets,
  open: runApplication,
  noteRejection,
  noteThrown,
  log: () =>
    [...files.keys()]
      .filter((uri) => uri.includes('/logs/'))
      .map(readText)
      .join(''),
};
