import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { root, run } from './command';
import type { Step } from './steps';

const LIST = 'docs/words.md';

interface Report {
  issues: { file: string; files: unknown[]; exports: { name: string }[]; types: { name: string }[] }[];
}

/** The rows of the list: a file, and the exports without a caller if the client uses the rest of it. */
async function listed(): Promise<string[]> {
  const text = await readFile(path.join(root, LIST), 'utf8');
  return [...text.matchAll(/^\| `(\S+\.tsx?)` \| (.*) \|$/gm)].flatMap(([, file, names = '']) => {
    const exports = [...names.matchAll(/`(.+?)`/g)].map(([, name]) => `${file}: ${name}`);
    return exports.length > 0 ? exports : [String(file)];
  });
}

/** Files and exports that only tests use, or nothing. */
async function found(): Promise<string[]> {
  const { output } = await run('knip', ['--reporter', 'json', '--no-config-hints']);
  if (!output.startsWith('{')) throw new Error(output);
  return (JSON.parse(output) as Report).issues.flatMap(({ file, files, exports, types }) =>
    files.length > 0 ? file : [...exports, ...types].map(({ name }) => `${file}: ${name}`),
  );
}

/** Compares the code that nothing calls with the list of what is there for other modules of the product. */
export const unused: Step = {
  name: 'code without a caller',
  async work() {
    const [known, actual] = await Promise.all([listed(), found()]);
    const errors = [
      ...actual.filter((entry) => !known.includes(entry)).map((entry) => `Nothing uses ${entry}. Remove it.`),
      ...known
        .filter((entry) => !actual.includes(entry))
        .map((entry) => `${LIST} lists ${entry}, which is used or gone.`),
    ];
    return { passed: errors.length ? 0 : 1, failed: errors.length ? 1 : 0, output: errors.join('\n') };
  },
};
