import { androidBundle, androidProject, lint, texts, types } from './checks';
import { command } from './command';
import { jestStep, runSteps } from './steps';

command(() =>
  runSteps([
    [texts],
    [types, lint, androidProject],
    [jestStep('unit and store tests', [])],
    [jestStep('browser tests', ['--config', 'e2e/jest.config.js'])],
    [androidBundle],
  ]),
);
