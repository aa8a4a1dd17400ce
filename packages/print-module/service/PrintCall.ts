import { i18n } from '@client/base/i18n/i18n';
import { PrintCode } from '../sdk/PrintError';
import type { PrintCallback, PrintOutcome } from './types';

export const printedOutcome = (): PrintOutcome => ({
  code: PrintCode.printed,
  message: i18n.t('_print.task.printed'),
});

/** Reports the outcome of one print call's own tasks to its caller. */
export class PrintCall {
  /** The tasks that are unfinished, plus one while the call is still queueing. */
  private open = 1;
  private hasFailed = false;

  constructor(private readonly callback?: PrintCallback) {}

  taskAdded(): void {
    this.open += 1;
  }

  /** Ends one task, or the queueing. */
  settle(failure?: PrintOutcome): void {
    this.open -= 1;
    this.hasFailed ||= failure !== undefined;
    if (failure) this.report(failure);
    else if (this.open === 0 && !this.hasFailed) this.report(printedOutcome());
  }

  private report(outcome: PrintOutcome): void {
    try {
      this.callback?.(outcome);
    } catch (error) {
      // The caller's fault must not keep the task list from being updated.
      kwlog(`print callback: ${error}`);
    }
  }
}
