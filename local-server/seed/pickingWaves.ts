import { defineTable } from '../core/AccountSet';

/** A picking task: the picking bills that one picker works on together. */
export interface PickingWave {
  id: string;
  billNo: string;
  billIds: string[];
  /** Empty until somebody takes it. */
  assignStaffId: string;
  remark: string;
}

export const pickingWaves = defineTable<PickingWave>('pickingWaves', () => []);
