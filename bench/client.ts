import '../index';
import type { BillStep } from './billSteps';

const timeBill = async (step: BillStep, lineCount: number) =>
  (await import('./billSteps')).timeBillStep(step, lineCount);

Object.assign(globalThis, { timeBill });
