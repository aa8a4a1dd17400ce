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
  /** The titles of the tests that failed. */
  failures?: string[];
}

interface JestReport {
  numPassedTests: number;
  numFailedTests: number;
  numRuntimeErrorTestSuites: number;
  testResults: { name: string; status: string; assertionResults: { fullName: string; status: string }[] }[];
}

export interface Step {
  name: string;
  /** Called without its object, so it can't use `this`. */
  work: (this: void) => Promise<StepResult>;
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

/** The failed tests of a Jest run, and the files that failed as a whole. */
function failuresOf({ testResults }: JestReport): string[] {
  return testResults
    .filter(({ status }) => status === 'failed')
    .flatMap(({ name, assertionResults }) => {
      const file = path.relative(root, name);
      const failed = assertionResults.filter(({ status }) => status === 'failed');
      return failed.length ? failed.map(({ fullName }) => `${file}: ${fullName}`) : [file];
    });
}

/** Runs Jest, and counts each test. */
export async function runJest(args: string[]): Promise<StepResult> {
  const file = path.join(root, '.cache', `jest-${randomUUID()}.json`);
  const { ok, output } = await run('jest', [...args, '--json', `--outputFile=${file}`]);
  const report: JestReport | undefined = await readFile(file, 'utf8').then(JSON.parse, () => undefined);
  await rm(file, { force: true });
  if (!report) return { passed: 0, failed: 1, output };
  const { numPassedTests, numFailedTests, numRuntimeErrorTestSuites } = report;
  const failed = numFailedTests + numRuntimeErrorTestSuites;
  const failures = failuresOf(report);
  return { passed: numPassedTests, failed: ok ? failed : Math.max(failed, 1), output, failures };
}

export const jestStep = (name: string, args: string[]): Step => ({ name, work: () => runJest(args) });

const resultOfError = (error: Error): StepResult => ({ passed: 0, failed: 1, output: String(error.stack) });

/**
 * Runs the groups in order, with the steps of each group in parallel, and prints a summary. A step that throws has
 * failed; the others still run.
 */
export async function runSteps(groups: Step[][]): Promise<void> {
  const total: Counts = { passed: 0, failed: 0 };
  const allFailures: string[] = [];
  for (const group of groups) {
    const runs = group.map(async ({ name, work }) => {
      const start = Date.now();
      const { passed, failed, output, failures = [] } = await work().catch(resultOfError);
      total.passed += passed;
      total.failed += failed;
      const seconds = ((Date.now() - start) / 1000).toFixed(1);
      console.log(`${failed ? '✗' : '✓'} ${name} (${seconds} s)`);
      if (!failed) return;
      console.log(output);
      allFailures.push(name, ...failures.map((title) => `  ${title}`));
    });
    await Promise.all(runs);
  }
  // Repeated at the end, because the output of a failed step can be long.
  if (allFailures.length) console.log(['Failed:', ...allFailures].join('\n'));
  console.log(`${total.passed} passed, ${total.failed} failed`);
  if (total.failed) process.exitCode = 1;
}
