import type { Operation } from '@client/contract/operation';
import { netRequest } from './netRequest';
import type { SendArguments } from './requestConfig';

export const send = <Params extends object, Answer>(
  operation: Operation<Params, Answer>,
  ...args: SendArguments<Params>
): Promise<Answer> => netRequest.send(operation, ...args);
