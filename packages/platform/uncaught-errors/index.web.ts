/*
 * Forwards the window's uncaught errors and unhandled rejections, both as not fatal.
 */
import type { UncaughtErrorHandler } from './types';

export function onUncaughtError(handler: UncaughtErrorHandler): void {
  window.addEventListener('error', ({ error }) => handler(error, false));
  window.addEventListener('unhandledrejection', ({ reason }) => handler(reason, false));
}
