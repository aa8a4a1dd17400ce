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
  if (!files.length) return [];
  const lines = await linesOf('jest', ['--listTests', '--findRelatedTests', ...files]);
  return lines.flatMap((line) => (line.startsWith(root) ? path.relative(root, line) : []));
}

const isOfService = (file: string) => /^(packages\/contract|local-server)\//.test(file);

/**
 * Most tests start the local service, and those with `renderPage` load every page. Neither makes a test depend on a
 * changed file: it then runs only if something in its own folder has changed.
 */
async function affectedTests(): Promise<string[]> {
  const changed = await changedFiles();
  if (!changed.length) return [];
  const [tests, clientTests, pageTests] = await Promise.all([
    testsOf(changed),
    testsOf(changed.filter((file) => !isOfService(file))),
    testsOf([RENDER_PAGE]),
  ]);
  const isNear = (test: string) => changed.some((file) => file.startsWith(`${path.dirname(test)}/`));
  const dependsOnClient = (test: string) => clientTests.includes(test) && !pageTests.includes(test);
  return tests.filter((test) => isNear(test) || dependsOnClient(test) || changed.includes(RENDER_PAGE));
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
