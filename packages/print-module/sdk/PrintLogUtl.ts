import { toError } from '@client/platform/crash-report/toError';
import { codeOf } from './PrintError';

type SentryHandler = (error: unknown, extra: unknown, errorCode?: number) => void;

export class LogUtls {
  debug = false;
  onLogCallBack?: (text: string) => void;
  sentryHandler?: SentryHandler;
  /** Stored for the host; the SDK never calls it. */
  cmdHandler?: (command: string) => void;

  i(text: string): void {
    if (this.debug) this.e(text);
  }

  w(text: string): void {
    this.i(text);
  }

  e(text: string): void {
    this.onLogCallBack?.(text);
  }

  sentry(error: unknown, extra?: unknown): void {
    if (error) this.sentryHandler?.(error, extra, codeOf(error));
  }

  setDebug(debug: boolean, onLog?: (text: string) => void): void {
    this.debug = debug;
    this.onLogCallBack = onLog;
  }

  setSentryHandler(handler?: SentryHandler): void {
    this.sentryHandler = handler;
  }

  setCmdHandler(handler?: (command: string) => void): void {
    this.cmdHandler = handler;
  }
}

export const PrintLogUtl = new LogUtls();

/** An error's message followed by its code, for log lines. */
export const describeError = (error: unknown): string => `${toError(error).message}${codeOf(error) ?? ''}`;

/** For work that nobody awaits: its failure goes to the log instead of becoming an uncaught error. */
export function logFailure(work: Promise<unknown>, prefix: string): void {
  work.catch((error) => PrintLogUtl.i(`${prefix}${describeError(error)}`));
}
