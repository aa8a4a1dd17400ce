import { randomUUID } from 'node:crypto';
import { readFile, rm } from 'node:fs/promises';
import path from 'node:path';
import { root, run } from './command';

interface Counts {
  passed: number;
  failed: number;
}

interface StepResult extends Counts {
  output: string;
}

export interface Step {
  name: string;
  work: () => Promise<StepResult>;
}

/** A step that passes or fails with a program's exit code. */
export function programStep(
  name: string,
  program: string,
  args: string[],
  env?: Record<string, string>,
): Step {
  return {
    name,
    async work() {
      const { ok, output } = await run(program, args, env);
      return { passed: ok ? 1 : 0, failed: ok ? 0 : 1, output };
    },
  };
}

/** A step that counts each test of a Jest run. */
export function jestStep(name: string, args: string[]): Step {
  return {
    name,
    async work() {
      const file = path.join(root, '.cache', `jest-${randomUUID()}.json`);
      const { ok, output } = await run('jest', [...args, '--json', `--outputFile=${file}`]);
      const report = await readFile(file, 'utf8').then(JSON.parse, () => undefined);
      await rm(file, { force: true });
      if (!report) return { passed: 0, failed: 1, output };
      const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites } = report;
      const failed = numFailedTests + numRuntimeErrorTestSuites;
      return { passed: numPassedTests, failed: ok ? failed : Math.max(failed, 1), output };
    },
  };
}

/** Runs the groups in order, with the steps of each group in parallel, and prints a summary. */
export async function runSteps(groups: Step[][]): Promise<void> {
  const total: Counts = { passed: 0, failed: 0 };
  for (const group of groups) {
    const runs = group.map(async ({ name, work }) => {
      const start = Date.now();
      const { passed, failed, output } = await work();
      total.passed += passed;
      total.failed += failed;
      const seconds = ((Date.now() - start) / 1000).toFixed(1);
      console.log(`${failed ? '✗' : '✓'} ${name} (${seconds} s)`);
      if (failed) console.log(output);
    });
    await Promise.all(runs);
  }
  console.log(`${total.passed} passed, ${total.failed} failed`);
  if (total.failed) process.exitCode = 1;
}
