import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { root, run } from './command';
import { jestStep, type Step } from './steps';

async function outputOf(program: string, args: string[]): Promise<string> {
  const { ok, output } = await run(program, args);
  if (!ok) throw new Error(output);
  return output;
}

/** The files that differ from where the branch left `main`, with those that are not committed. */
async function changedFiles(): Promise<string[]> {
  const { ok: hasMain } = await run('git', ['rev-parse', '--verify', '--quiet', 'main']);
  const base = hasMain ? (await outputOf('git', ['merge-base', 'main', 'HEAD'])).trim() : 'HEAD';
  const lists = await Promise.all([
    outputOf('git', ['diff', '--name-only', base]),
    outputOf('git', ['ls-files', '--others', '--exclude-standard']),
  ]);
  return lists.join('\n').split('\n').filter(Boolean);
}

/**
 * Whether a test runs for a change. `renderPage` loads every page, so the tests that use it depend on nearly every
 * file: they run only if their own folder has changed.
 */
export const isAffected = (test: string, source: string, changed: readonly string[]): boolean =>
  !source.includes('renderPage(') || changed.some((file) => file.startsWith(`${path.dirname(test)}/`));

async function affectedTests(): Promise<string[]> {
  const changed = await changedFiles();
  if (!changed.length) return [];
  const list = await outputOf('jest', ['--listTests', '--findRelatedTests', ...changed]);
  const tests = list.split('\n').flatMap((line) => (line.startsWith(root) ? path.relative(root, line) : []));
  const sources = await Promise.all(tests.map((test) => readFile(path.join(root, test), 'utf8')));
  return tests.filter((test, index) => isAffected(test, sources[index]!, changed));
}

export const changedTests: Step = {
  name: 'tests of what changed',
  async work() {
    const tests = await affectedTests();
    // Without a path Jest would run all tests.
    if (!tests.length) return { passed: 0, failed: 0, output: '' };
    return jestStep(this.name, ['--runTestsByPath', ...tests]).work();
  },
};
