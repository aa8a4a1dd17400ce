import { missingEngines } from '../e2e/engines/engines';
import { androidBundle, androidProject, lint, texts, types } from './checks';
import { command } from './command';
import { jestStep, runSteps } from './steps';

command(async () => {
  await runSteps([
    [texts],
    [types, lint, androidProject],
    [jestStep('unit and store tests', [])],
    [jestStep('browser tests', ['--config', 'e2e/jest.config.js'])],
    [androidBundle],
  ]);
  for (const engine of missingEngines()) console.log(`Not tested in ${engine}, which is not installed.`);
});
