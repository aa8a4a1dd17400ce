/** Receives uncaught errors and unhandled rejections. A fatal error would terminate the app without a handler. */
export type UncaughtErrorHandler = (error: unknown, isFatal: boolean) => void;
