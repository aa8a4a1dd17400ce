import { defineTable } from '../core/AccountSet';

const DISABLED = '4';

export const workStages = defineTable('workStages', (set) =>
  set.sayEach(['验货,打包,称重,整烫', 'Check,Pack,Weigh,Iron']).map((name, index) => {
    const id = String(index + 1);
    return { id, name, flag: id === DISABLED ? '1' : '0' };
  }),
);

/** The stage that a staff member works in. Staff member 106 chose one that has been disabled since. */
export const chosenStages = defineTable<{ id: string; stageId: string }>('chosenStages', () => [
  { id: '106', stageId: DISABLED },
]);

export interface StoredTrace {
  id: string;
  pickingBillId: string;
  /** Empty for a user without a stage. */
  stageId: string;
  staffId: string;
}

export const workTraces = defineTable<StoredTrace>('workTraces', () => []);
