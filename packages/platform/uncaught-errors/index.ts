import type { UncaughtErrorHandler } from './types';

interface Engine {
  ErrorUtils: { setGlobalHandler(handler: (error: unknown, isFatal?: boolean) => void): void };
}

/** Takes the place of the toolkit's own handler, so that the client keeps running. */
export function onUncaughtError(handler: UncaughtErrorHandler): void {
  (globalThis as unknown as Engine).ErrorUtils.setGlobalHandler((error, isFatal = false) =>
    handler(error, isFatal),
  );
}
