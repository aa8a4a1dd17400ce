import { lint, texts, types } from './checks';
import { command, run } from './command';
import { jestStep, runSteps } from './steps';
import { unused } from './unused';

command(async () => {
  const { ok: hasMain } = await run('git', ['rev-parse', '--verify', '--quiet', 'main']);
  const changed = hasMain ? '--changedSince=main' : '--onlyChanged';
  const tests = jestStep('tests of what changed', [changed]);
  await runSteps([[texts], [types, lint, unused, tests]]);
});
