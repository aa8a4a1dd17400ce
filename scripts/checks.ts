import path from 'node:path';
import { buildAndroidBundle, buildClient } from './buildClient';
import { root, run } from './command';
import { programStep, type Step } from './steps';

/** Checks the text tables and generates the language packs, which later steps need. */
export const texts: Step = programStep('texts', 'npm', ['run', '-s', 'texts']);
export const types: Step = programStep('types', 'tsc', ['--noEmit']);
export const lint: Step = programStep('lint', 'biome', ['check', '--error-on-warnings', '.']);

const HERMES = path.join(root, 'node_modules', 'hermes-compiler', 'hermesc');
const HERMES_FOLDERS: Partial<Record<NodeJS.Platform, string>> = {
  linux: 'linux64-bin',
  darwin: 'osx-bin',
  win32: 'win64-bin',
};

/** Compiles the Android bundle with the compiler of a release package. */
async function compileAndroidBundle(): Promise<void> {
  const compiler = path.join(HERMES, HERMES_FOLDERS[process.platform] ?? '', 'hermesc');
  const result = path.join(root, '.cache', 'android.hbc');
  const { ok, output } = await run(compiler, [
    ...['-emit-binary', '-O0', '-w', '-out', result],
    await buildAndroidBundle(),
  ]);
  if (!ok) throw new Error(`The Android bundle can't be compiled:\n${output}`);
}

/** Builds what the browser tests and the test of the Android bundle run. Bundling keeps about one core busy. */
export const bundles: Step = {
  name: 'Android bundle and browser client',
  async work() {
    const errors: string[] = [];
    for (const build of [compileAndroidBundle, buildClient]) {
      await build().catch((error: Error) => errors.push(error.message));
    }
    return { passed: 2 - errors.length, failed: errors.length, output: errors.join('\n') };
  },
};
export const androidProject: Step = programStep('Android project', 'tsx', ['scripts/androidProject.ts']);
