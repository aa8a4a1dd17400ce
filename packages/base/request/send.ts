import type { Operation } from '@client/contract/operation';
import { netRequest } from './netRequest';
import type { SendArguments } from './requestConfig';

export const send = <Params extends object, Answer>(
  operation: Operation<Params, Answer>,
  ...args: SendArguments<Params>
): Promise<Answer> => netRequest.send(operation, ...args);

/** A function that calls the operation. As a member of an API class it also works without its instance. */
export const sender =
  <Params extends object, Answer>(operation: Operation<Params, Answer>) =>
  (...args: SendArguments<Params>): Promise<Answer> =>
    send(operation, ...args);
