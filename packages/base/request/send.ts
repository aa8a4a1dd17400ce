import { BILL_DISABLED, CHANGED_MEANWHILE } from '@client/contract/bills';
import type { Operation } from '@client/contract/operation';
import { EventBus } from '../events/EventBus';
import { isRefusal } from './KWError';
import { netRequest } from './netRequest';
import type { SendArguments } from './requestConfig';

/** The ids of commands, such as the one that disables a bill. */
const COMMAND = /^cs-/;
/** The ids of saves, and of other operations that change documents. */
const CHANGE =
  /^sf-|save|confirm|create|cancel|delete|disable|enable|verify|merge|update|directDeliver|stockIn/i;
/**
 * The ids of those that change nothing after all. They must not announce a change: a page that requests one of them
 * whenever it loads would load without end while it fails.
 */
const READ = /-(attention|check|dict-list|find|get|pre|query|share|sync|sysParam|valid)|^cs-20001-2$/;

/** The `msgId`s of refusals because the user has seen an earlier state. */
const OUTDATED: readonly unknown[] = [BILL_DISABLED, CHANGED_MEANWHILE];

/** Whether a failed call may have changed data, or has found them changed by somebody else. */
function isUnclear(id: string, params: unknown, error: unknown): boolean {
  const isCommand = COMMAND.test(id);
  const isChange = isCommand || CHANGE.test(id) || JSON.stringify(params ?? {}).includes('"hashkey":');
  if (!isChange || READ.test(id)) return false;
  return !isRefusal(error) || isCommand || OUTDATED.includes(error.msgId);
}

/** Lists were told to reload after an unclear change, and their requests may have failed for the same reason. */
let reload: 'none' | 'started' | 'failed' = 'none';

function announceChange() {
  reload = 'started';
  EventBus.emit('ChangeWithoutAnswer');
}

/**
 * Calls an operation. `ChangeWithoutAnswer` makes lists load again after a change whose outcome is unknown, or that was
 * refused because somebody else was faster.
 */
export async function send<Params extends object, Answer>(
  operation: Operation<Params, Answer>,
  ...args: SendArguments<Params>
): Promise<Answer> {
  try {
    const answer = await netRequest.send(operation, ...args);
    if (reload === 'failed') announceChange();
    else reload = 'none';
    return answer;
  } catch (error) {
    if (isUnclear(operation.id, args[0], error)) announceChange();
    else if (reload === 'started' && !isRefusal(error)) reload = 'failed';
    throw error;
  }
}

/** A function that calls the operation. As a member of an API class it also works without its instance. */
export const sender =
  <Params extends object, Answer>(operation: Operation<Params, Answer>) =>
  (...args: SendArguments<Params>): Promise<Answer> =>
    send(operation, ...args);
