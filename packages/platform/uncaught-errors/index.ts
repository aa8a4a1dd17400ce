import type { UncaughtErrorHandler } from './types';

interface Engine {
  ErrorUtils: {
    getGlobalHandler(): (error: unknown, isFatal?: boolean) => void;
    setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void;
  };
  HermesInternal?: {
    enablePromiseRejectionTracker?(options: {
      allRejections: boolean;
      onUnhandled(id: number, error: unknown): void;
    }): void;
  };
}

/** Replaces React Native's handler, which would terminate the app. Development builds still show the error. */
export function onUncaughtError(handler: UncaughtErrorHandler): void {
  const { ErrorUtils, HermesInternal } = globalThis as unknown as Engine;
  const show = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal = false) => {
    handler(error, isFatal);
    if (__DEV__) show(error, isFatal);
  });
  // React Native tracks unhandled rejections only in development, and shows them itself there.
  if (__DEV__) return;
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, error) => handler(error, false),
  });
}
