/*
 * On import, registers a handler that sends each uncaught error to the crash report and then to
 * the log.
 */
import { crashReport } from '@client/platform/crash-report';
import { toError } from '@client/platform/crash-report/toError';
import { onUncaughtError } from '@client/platform/uncaught-errors';

export function reportUncaughtError(error: unknown, isFatal: boolean) {
  // Falsy values, such as `undefined`, leave no trace.
  if (!error) return;
  crashReport.captureException(error);
  const { name, message, stack } = toError(error);
  kwlog(`js error: ${isFatal ? 'Fatal:' : ''} ${name} ${message}\n${stack}`);
}

onUncaughtError(reportUncaughtError);
