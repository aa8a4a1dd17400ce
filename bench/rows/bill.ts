import type { BillStep } from '../billSteps';
import type { Measurement } from '../measurement';
import { withSkus } from './database';

const OWNER = '13800000001';

const steps: [BillStep, string][] = [
  ['keyPress', 'Quantity key press'],
  ['scan', 'Scan'],
];

/** On 500 lines a step should take at most twice as long as on 5, and under 16 ms. */
export const billRows: Measurement[] = steps.flatMap(([step, name]) =>
  [5, 500].map((lines) => ({
    name: `${name}, bill of ${lines} lines`,
    unit: 'ms',
    measure: (surroundings) =>
      withSkus(surroundings, ({ page }) => page.evaluate<number>(`timeBill('${step}', ${lines})`), OWNER),
  })),
);
