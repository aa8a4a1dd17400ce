/*
 * Wraps a request so that its success is also counted, while the caller gets the answer or the
 * error as usual.
 */
import { container } from '@client/base/container/storeContainer';
import type { SendArguments } from '@client/base/request/requestConfig';
import { send } from '@client/base/request/send';
import type { Operation } from '@client/contract/operation';
import { BuryingPointSvc } from './BuryingPointSvc';

/** Like `sender`. Each successful call is recorded as a usage event. */
export const countedSender =
  <Params extends object, Answer>(
    operation: Operation<Params, Answer>,
    usage: { event?: string; key: string },
  ) =>
  async (...args: SendArguments<Params>): Promise<Answer> => {
    const answer = await send(operation, ...args);
    // Resolved per call, so a sender can be created before any session exists.
    container.resolve(BuryingPointSvc).sendBuyingPointMessage(usage);
    return answer;
  };
