import type { BillFormParams } from '@/billing/screen/BillFormParams';

export interface ManualPickingParams extends BillFormParams {
  /** Called after every save. */
  refresh?(): void;
}
