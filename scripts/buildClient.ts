import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, stat, utimes } from 'node:fs/promises';
import path from 'node:path';
import { bundlerSettings, root, run } from './command';

type Platform = 'web' | 'android';

const KEPT_BUILDS = 3;
/** A release package compiles the plain Android bundle to bytecode. The tests need it in plain JavaScript. */
const OPTIONS = { web: [], android: ['--no-minify', '--no-bytecode'] };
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
async function dropOldBuilds(all: string): Promise<void> {
  const builds = await Promise.all(
    (await readdir(all)).map(async (name) => {
      const folder = path.join(all, name);
      return { folder, used: (await stat(folder)).mtimeMs };
    }),
  );
  builds.sort((a, b) => b.used - a.used);
  await Promise.all(
    builds.slice(KEPT_BUILDS).map(({ folder }) => rm(folder, { recursive: true, force: true })),
  );
}

async function build(platform: Platform, entry: string): Promise<string> {
  const builds = path.join(root, 'dist', platform);
  const folder = path.join(builds, await nameBuild(entry));
  const now = new Date();
  if (existsSync(folder)) {
    await utimes(folder, now, now);
    return folder;
  }
  console.log(`Building the client for ${platform} …`);
  const unfinished = path.join(root, '.cache', `${platform}-${process.pid}`);
  await run('npm', ['run', '-s', 'texts']);
  const { ok, output } = await run(
    'expo',
    ['export', '-p', platform, ...OPTIONS[platform], '--output-dir', unfinished],
    { ...bundlerSettings, CLIENT_ENTRY: entry },
  );
  // An export that ends early may report success, but lacks this file.
  if (!ok || !existsSync(path.join(unfinished, 'metadata.json')))
    throw new Error(`The client can't be built for ${platform}:\n${output}`);
  await mkdir(builds, { recursive: true });
  // Another command may have finished the same build meanwhile.
  await rename(unfinished, folder).catch(async (error) => {
    await rm(unfinished, { recursive: true, force: true });
    if (!existsSync(folder)) throw error;
  });
  await dropOldBuilds(builds);
  return folder;
}

/**
 * Builds the web client unless these sources were built before, and returns its folder. A custom `entry` must
 * import the client's own entry.
 */
export const buildClient = (entry = 'index.ts') => build('web', entry);

/** Like `buildClient`, and returns the file of the Android bundle. */
export async function buildAndroidBundle(): Promise<string> {
  const folder = path.join(await build('android', 'index.ts'), '_expo', 'static', 'js', 'android');
  const [file] = await readdir(folder);
  return path.join(folder, file!);
}
