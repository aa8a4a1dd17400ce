import type { Operation } from '@client/contract/operation';
import type { AccountSet } from './AccountSet';
import type { ServiceState, Session } from './ServiceState';

/** Numbers and booleans arrive as strings; only objects and arrays keep their type. */
type ReceivedValue<Value> = Value extends number | boolean ? string : Value;
export type Received<Params> = { [Name in keyof Params]: ReceivedValue<Params[Name]> };

/** A handler's context: the caller and the service's data. */
export interface Call {
  service: ServiceState;
  /** Scheme, host and port under which the caller reached the service. */
  origin: string;
  session: Session;
  /** The data of the session's account set. */
  set: AccountSet;
  /** Calls another operation for the same session. */
  run: (id: string, params: Record<string, unknown>) => Promise<object>;
}

export interface Answering {
  operation: Operation;
  /** Needs no session. Reading `session` or `set` without one rejects the request. */
  open: boolean;
  handle: (params: Record<string, unknown>, call: Call) => object | Promise<object>;
}

/** Pairs an operation with its handler. `code`, `msg` and the trace fields are added to the response. */
export const answer = <Params extends object, Answer extends object>(
  operation: Operation<Params, Answer>,
  handle: (params: Received<Params>, call: Call) => Answer | Promise<Answer>,
) => ({ operation, handle, open: false }) as unknown as Answering;

/** Like `answer`, for operations that need no session. */
export const answerOpen: typeof answer = (operation, handle) => ({
  ...answer(operation, handle),
  open: true,
});
