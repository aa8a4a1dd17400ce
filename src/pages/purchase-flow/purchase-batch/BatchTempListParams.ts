import type { Id } from '@client/contract/session';

export interface BatchTempListParams {
  /** Takes the chosen batch up, and closes the list if that succeeds. */
  onLoad(id: Id): unknown;
}
