import path from 'node:path';
import { root, run } from './command';
import { runJest, type Step } from './steps';

const RENDER_PAGE = 'src/app/testing/renderPage.tsx';

async function linesOf(program: string, args: string[]): Promise<string[]> {
  const { ok, output } = await run(program, args);
  if (!ok) throw new Error(output);
  return output.split('\n').filter(Boolean);
}

/** The files that differ from where the branch left `main`, with those that are not committed. */
async function changedFiles(): Promise<string[]> {
  const { ok: hasMain } = await run('git', ['rev-parse', '--verify', '--quiet', 'main']);
  const [base = 'HEAD'] = hasMain ? await linesOf('git', ['merge-base', 'main', 'HEAD']) : [];
  const lists = await Promise.all([
    linesOf('git', ['diff', '--name-only', base]),
    linesOf('git', ['ls-files', '--others', '--exclude-standard']),
  ]);
  return lists.flat();
}

/** The tests that import one of these files, directly or through others. */
async function testsOf(files: readonly string[]): Promise<string[]> {
  const lines = await linesOf('jest', ['--listTests', '--findRelatedTests', ...files]);
  return lines.flatMap((line) => (line.startsWith(root) ? path.relative(root, line) : []));
}

/**
 * `renderPage` loads every page, so the tests that use it depend on nearly every file. They run only if something in
 * their own folder has changed.
 */
async function affectedTests(): Promise<string[]> {
  const changed = await changedFiles();
  if (!changed.length) return [];
  const [tests, pageTests] = await Promise.all([testsOf(changed), testsOf([RENDER_PAGE])]);
  const isNear = (test: string) => changed.some((file) => file.startsWith(`${path.dirname(test)}/`));
  return tests.filter((test) => !pageTests.includes(test) || isNear(test) || changed.includes(RENDER_PAGE));
}

export const changedTests: Step = {
  name: 'tests of what changed',
  async work() {
    const tests = await affectedTests();
    // Without a path Jest would run all tests.
    if (!tests.length) return { passed: 0, failed: 0, output: '' };
    return runJest(['--runTestsByPath', ...tests]);
  },
};
