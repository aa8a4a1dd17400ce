import { isRefusal, type KWError } from '../request/KWError';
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
 * Like `runWithLoading`. If the service refuses the request for a reason that may be passed over, the user is asked, and
 * the request is repeated with that reason in `skipMsgIds`.
 */
export async function runPastWarning<Value>(
  request: (skipMsgIds?: string) => Promise<Value>,
  { confirmTitle, failure = (error) => alertHelper.alert(error), ...options }: WarningOptions,
): Promise<Outcome<Value>> {
  const first = await runWithLoading(() => request(), {
    ...options,
    failure: (error) => isWarning(error) || failure(error),
  });
  if (first.ok || !isWarning(first.error)) return first;
  const { msgId } = first.error;
  if (!(await askToConfirm(first.error, { confirmTitle }))) return first;
  return runWithLoading(() => request(msgId), { ...options, failure });
}
