import type { Id } from '@client/contract/session';

export interface BatchTempListParams {
  /** Loads the chosen batch into the form, and closes the list if that succeeds. */
  onLoad(id: Id): unknown;
}
