import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, stat, utimes } from 'node:fs/promises';
import path from 'node:path';
import { bundlerSettings, root, run } from './command';

const BUILDS = path.join(root, 'dist', 'web');
const KEPT_BUILDS = 3;
const SOURCES = [
  'app.json',
  'babel.config.js',
  'index.ts',
  'metro.config.js',
  'package-lock.json',
  'packages',
  'public',
  'scripts/bundler',
  'src',
  'tsconfig.json',
];
const NOT_BUILT = /^(node_modules|packs)$|\.test\.tsx?$/;

async function* filesOf(name: string): AsyncGenerator<string> {
  const entry = await stat(name).catch(() => undefined);
  if (!entry?.isDirectory()) {
    if (entry) yield name;
    return;
  }
  for (const child of (await readdir(name)).sort()) {
    if (!NOT_BUILT.test(child)) yield* filesOf(path.join(name, child));
  }
}

/** Names a build by a hash of its inputs. */
async function nameBuild(entry: string): Promise<string> {
  const hash = createHash('sha256');
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (name.startsWith('EXPO_PUBLIC_')) hash.update(`${name}=${value}\n`);
  }
  for (const source of new Set([entry, ...SOURCES])) {
    for await (const file of filesOf(path.join(root, source))) {
      hash.update(`${path.relative(root, file)}\n`).update(await readFile(file));
    }
  }
  return hash.digest('hex').slice(0, 16);
}

/** Older builds are kept for a while, because a running service may still be serving one. */
async function dropOldBuilds(): Promise<void> {
  const builds = await Promise.all(
    (await readdir(BUILDS)).map(async (name) => {
      const folder = path.join(BUILDS, name);
      return { folder, used: (await stat(folder)).mtimeMs };
    }),
  );
  builds.sort((a, b) => b.used - a.used);
  await Promise.all(
    builds.slice(KEPT_BUILDS).map(({ folder }) => rm(folder, { recursive: true, force: true })),
  );
}

/**
 * Builds the web client unless these sources were built before, and returns its folder. A custom `entry` must
 * import the client's own entry.
 */
export async function buildClient(entry = 'index.ts'): Promise<string> {
  const folder = path.join(BUILDS, await nameBuild(entry));
  const now = new Date();
  if (existsSync(folder)) {
    await utimes(folder, now, now);
    return folder;
  }
  console.log('Building the browser client …');
  const unfinished = path.join(root, '.cache', `web-${process.pid}`);
  await run('npm', ['run', '-s', 'texts']);
  const { ok, output } = await run('expo', ['export', '-p', 'web', '--output-dir', unfinished], {
    ...bundlerSettings,
    CLIENT_ENTRY: entry,
  });
  if (!ok) throw new Error(`The browser client can't be built:\n${output}`);
  await mkdir(BUILDS, { recursive: true });
  // Another command may have finished the same build meanwhile.
  await rename(unfinished, folder).catch(async (error) => {
    await rm(unfinished, { recursive: true, force: true });
    if (!existsSync(folder)) throw error;
  });
  await dropOldBuilds();
  return folder;
}
