import type { PassedWarning } from '@client/contract/operation';
import { isRefusal, type KWError } from '../request/KWError';
import { passedWarning } from '../request/passedWarning';
import { alertHelper } from './alertHelper';
import { askToConfirm } from './askToConfirm';
import { type LoadingOptions, type Outcome, runWithLoading } from './runWithLoading';

interface WarningOptions extends Omit<LoadingOptions, 'failure'> {
  /** The title of the button that goes on in spite of the warning. */
  confirmTitle: string;
  failure?: (error: Error) => unknown;
}

const isWarning = (error: Error): error is KWError => isRefusal(error) && Number(error.enableSkip) === 1;

/**
 * Like `runWithLoading`. If the service refuses the request with a warning that the user may accept, the user is asked,
 * and the request is repeated with all warnings that were accepted.
 */
export async function runPastWarning<Value>(
  request: (passed: PassedWarning) => Promise<Value>,
  { confirmTitle, failure = (error) => alertHelper.alert(error), ...options }: WarningOptions,
): Promise<Outcome<Value>> {
  const accepted: string[] = [];
  const isNewWarning = (error: Error): error is KWError =>
    isWarning(error) && !accepted.includes(String(error.msgId));
  for (;;) {
    const outcome = await runWithLoading(() => request(passedWarning(accepted.join())), {
      ...options,
      failure: (error) => isNewWarning(error) || failure(error),
    });
    if (outcome.ok || !isNewWarning(outcome.error)) return outcome;
    if (!(await askToConfirm(outcome.error, { confirmTitle }))) return outcome;
    accepted.push(String(outcome.error.msgId));
  }
}
