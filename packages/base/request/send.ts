import { BILL_DISABLED, CHANGED_MEANWHILE } from '@client/contract/bills';
import { changesData, isCommand } from '@client/contract/changes';
import type { Operation } from '@client/contract/operation';
import { onGlobalDataClear } from '../container/storeContainer';
import { EventBus } from '../events/EventBus';
import { isRefusal } from './KWError';
import { netRequest } from './netRequest';
import { RepeatedLoad } from './RepeatedLoad';
import type { SendArguments } from './requestConfig';

/** The `msgId`s of refusals because the user has seen an earlier state. */
const OUTDATED: readonly unknown[] = [BILL_DISABLED, CHANGED_MEANWHILE];

/** Whether a failed call may have changed data, or has found them changed by somebody else. */
const isUnclear = (operation: Pick<Operation, 'id'>, error: unknown): boolean =>
  changesData(operation) && (!isRefusal(error) || isCommand(operation) || OUTDATED.includes(error.msgId));

/** Whether the service has refused a change for good, rather than asked the user to confirm it. */
const isRefusedChange = (operation: Pick<Operation, 'id'>, error: unknown): boolean =>
  changesData(operation) && isRefusal(error) && Number(error.enableSkip) !== 1;

/** Lists were told to reload after an unclear change, and their requests may have failed for the same reason. */
let reload: 'none' | 'started' | 'failed' = 'none';

function announceChange() {
  reload = 'started';
  EventBus.emit('ChangeWithoutAnswer');
}

/** Tests the server lines until one works, because the requests of the pages would report each failure to the user. */
const lineTest = new RepeatedLoad(async () => {
  const { sdnSvc } = netRequest.getRequestConfig();
  if (!sdnSvc) return;
  if (await sdnSvc.getFastestLine('base')) repeatFailedReload();
  else if (reload !== 'none') lineTest.noteFailure(new Error('No server line works'));
});
onGlobalDataClear(() => {
  reload = 'none';
  lineTest.stop();
});

/** Call it when the user opens or returns to a page, and when the network is back: pages that failed to load try again. */
export function repeatFailedReload(): void {
  if (reload === 'failed') announceChange();
}

/**
 * Calls an operation. `ChangeWithoutAnswer` makes lists load again after a change whose outcome is unknown, or that was
 * refused because somebody else was faster. `ChangeRefused` is for the page that has sent a refused change, and
 * `DataChanged` for pages that any change may concern.
 */
export async function send<Params extends object, Answer>(
  operation: Operation<Params, Answer>,
  ...args: SendArguments<Params>
): Promise<Answer> {
  try {
    const answer = await netRequest.send(operation, ...args);
    lineTest.stop();
    if (reload === 'failed') announceChange();
    else reload = 'none';
    if (changesData(operation)) EventBus.emit('DataChanged');
    return answer;
  } catch (error) {
    if (isUnclear(operation, error)) announceChange();
    else if (reload === 'started' && !isRefusal(error)) {
      reload = 'failed';
      // Once per failure of the service: if the pages fail again although a line works, they wait for the user.
      if (!lineTest.failure) lineTest.noteFailure(error as Error);
    }
    if (isRefusedChange(operation, error)) EventBus.emit('ChangeRefused');
    throw error;
  }
}

/** A function that calls the operation. As a member of an API class it also works without its instance. */
export const sender =
  <Params extends object, Answer>(operation: Operation<Params, Answer>) =>
  (...args: SendArguments<Params>): Promise<Answer> =>
    send(operation, ...args);
