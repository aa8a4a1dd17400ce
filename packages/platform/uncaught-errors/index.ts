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

/**
 * Takes the place of the toolkit's own handler, which would end the client. A development build goes on by itself, and
 * shows the error.
 */
export function onUncaughtError(handler: UncaughtErrorHandler): void {
  const { ErrorUtils, HermesInternal } = globalThis as unknown as Engine;
  const show = ErrorUtils.getGlobalHandler();
  ErrorUtils.setGlobalHandler((error, isFatal = false) => {
    handler(error, isFatal);
    if (__DEV__) show(error, isFatal);
  });
  // The toolkit follows failed promises in development only, and shows them there.
  if (__DEV__) return;
  HermesInternal?.enablePromiseRejectionTracker?.({
    allRejections: true,
    onUnhandled: (_, error) => handler(error, false),
  });
}
