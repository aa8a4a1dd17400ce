/** Gets what nobody caught, also from promises; a fatal error would end the client without a handler. */
export type UncaughtErrorHandler = (error: unknown, isFatal: boolean) => void;
