import { bundlerSettings } from './command';
import { programStep, type Step } from './steps';

/** Checks the text tables and generates the language packs, which later steps need. */
export const texts: Step = programStep('texts', 'npm', ['run', '-s', 'texts']);
export const types: Step = programStep('types', 'tsc', ['--noEmit']);
export const lint: Step = programStep('lint', 'biome', ['check', '--diagnostic-level=error', '.']);

const exportArguments = ['export', '-p', 'android', '--output-dir', 'dist/android'];
export const androidBundle: Step = programStep('Android bundle', 'expo', exportArguments, bundlerSettings);
export const androidProject: Step = programStep('Android project', 'tsx', ['scripts/androidProject.ts']);
