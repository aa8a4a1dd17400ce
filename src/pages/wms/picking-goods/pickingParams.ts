import type { Id } from '@client/contract/session';
import type { PickingWaveFlag } from '@client/contract/warehouse';

interface PickingParams {
  waveId: Id;
  /** The state of the task when it was opened. */
  flag?: PickingWaveFlag;
  /** Reloads the list that opened the page. */
  refresh?(): void;
}

export interface LocationPickingParams extends PickingParams {
  /** Starts a pending task without a question. */
  isAutoStartPicking?: boolean;
}

export interface RowPickingParams extends PickingParams {
  /** The picking bill, or several joined by ",". */
  pickingbillIds: Id;
  /** Starts a pending task without a question. */
  autoStartPicking?: boolean;
}
