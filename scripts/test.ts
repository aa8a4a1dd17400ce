/*
 * Runs all checks and tests, the quick ones first. The bundles are built one group before the
 * browser tests, which run them, and the engines left out are named after the summary.
 */
import './supportedNode';
import { missingEngines } from '../e2e/engines/engines';
import { androidProject, bundles, lint, texts, types } from './checks';
import { command } from './command';
import { jestStep, runSteps } from './steps';
import { unused } from './unused';

command(async () => {
  await runSteps([
    [texts],
    [types, lint, unused, androidProject],
    [jestStep('unit and store tests', []), bundles],
    [jestStep('browser tests', ['--config', 'e2e/jest.config.js'])],
  ]);
  for (const engine of missingEngines()) console.log(`Not tested in ${engine}, which is not installed.`);
});
