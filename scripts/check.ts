/*
 * Runs the text step alone before the other four, which then run side by side.
 */
import { changedTests } from './affectedTests';
import { lint, texts, types } from './checks';
import { command } from './command';
import { runSteps } from './steps';
import { unused } from './unused';

command(() => runSteps([[texts], [types, lint, unused, changedTests]]));
