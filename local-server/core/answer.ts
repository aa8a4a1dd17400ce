import type { Operation } from '@client/contract/operation';
import type { AccountSet } from './AccountSet';
import type { ServiceState, Session } from './ServiceState';

/** Numbers and flags travel as texts; only records and lists keep their form. */
type ReceivedValue<Value> = Value extends number | boolean ? string : Value;
export type Received<Params> = { [Name in keyof Params]: ReceivedValue<Params[Name]> };

/** Who calls, and what the answer may be made of. */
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
  /** Answered without a session: `session` and `set` refuse the call when they are read. */
  open: boolean;
  handle: (params: Record<string, unknown>, call: Call) => object | Promise<object>;
}

/** An operation with the function that answers it. `code`, `msg` and the trace fields are added to the answer. */
export const answer = <Params extends object, Answer extends object>(
  operation: Operation<Params, Answer>,
  handle: (params: Received<Params>, call: Call) => Answer | Promise<Answer>,
) => ({ operation, handle, open: false }) as unknown as Answering;

/** The same for a caller who has no session yet. */
export const answerOpen: typeof answer = (operation, handle) => ({
  ...answer(operation, handle),
  open: true,
});
