/*
 * Turns errors and messages into JSON lines for the `write` function it is given. Options, user
 * and navigation container are stored as they arrive and read when a report is made, so each line
 * shows the state at that moment. Both capture methods end in `record`.
 */
import { toError } from './toError';
import type { CrashContext, CrashReport, CrashReportOptions, CrashUser, ShownPage } from './types';

/** Writes each report as one line of JSON, with the current user and page. */
export class CrashRecorder implements CrashReport {
  private options: CrashReportOptions = { environment: 'production' };
  private user: CrashUser | null = null;
  private container?: ShownPage;

  constructor(private write: (line: string) => void) {}

  init(options: CrashReportOptions): void {
    this.options = options;
  }

  setUser(user: CrashUser | null): void {
    this.user = user;
  }

  registerNavigationContainer(container: ShownPage): void {
    this.container = container;
  }

  captureException(error: unknown, context?: CrashContext): void {
    const { name, message, stack } = toError(error);
    this.record({ name, message, stack }, context);
  }

  captureMessage(message: string, context?: CrashContext): void {
    this.record({ message }, context);
  }

  private record(report: { message: string; name?: string; stack?: string }, context?: CrashContext) {
    const { environment, ignores } = this.options;
    // The filter sees only the message, and a match writes nothing.
    if (ignores?.(report.message)) return;
    const route = this.container?.getCurrentRoute()?.name;
    // Later keys win: `context` can replace the message or stack, but not user, route or
    // environment. Undefined values are left out of the JSON, while a null user stays.
    this.write(JSON.stringify({ ...report, ...context, user: this.user, route, environment }));
  }
}
