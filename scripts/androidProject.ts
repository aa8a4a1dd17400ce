/** Generates the Android project in a temporary folder, which runs every config plugin, and checks its permissions. */
import { cp, mkdtemp, readFile, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { permissionFaults } from './androidPermissions';
import { bundlerSettings, command, root, run } from './command';

const MANIFEST = 'src/main/AndroidManifest.xml';

async function generateAppManifest(): Promise<string> {
  const folder = await mkdtemp(path.join(tmpdir(), 'android-project-'));
  try {
    // Prebuild works on copies, so what it generates stays out of the repository.
    for (const name of ['app.json', 'package.json', 'assets', 'scripts']) {
      await cp(path.join(root, name), path.join(folder, name), { recursive: true });
    }
    // A link saves copying all packages, and the cleanup removes only the link, not what it points
    // to.
    await symlink(path.join(root, 'node_modules'), path.join(folder, 'node_modules'));
    const prebuild = ['prebuild', folder, '-p', 'android', '--no-install'];
    const { ok, output } = await run('expo', prebuild, bundlerSettings);
    if (!ok) throw new Error(`The Android project can't be generated:\n${output}`);
    // Without `await` here, `finally` would delete the folder while the manifest is still being
    // read.
    return await readFile(path.join(folder, 'android/app', MANIFEST), 'utf8');
  } finally {
    await rm(folder, { recursive: true, force: true });
  }
}

/**
 * The caller states the shape of the JSON as `Result`; nothing checks it at run time.
 */
async function autolinking<Result>(task: string): Promise<Result> {
  const { ok, output } = await run('expo-modules-autolinking', [task, '-p', 'android', '--json']);
  if (!ok) throw new Error(`The native libraries can't be listed:\n${output}`);
  return JSON.parse(output);
}

/** Gradle merges the manifests of all linked libraries into the app's. */
async function libraryManifests(): Promise<string[]> {
  type Sources = { sourceDir: string };
  // The two tasks list different kinds of libraries: a module can have several Android projects,
  // while a dependency has one source folder. Both are flattened into one list below.
  const [{ modules }, { dependencies }] = await Promise.all([
    autolinking<{ modules: { projects: Sources[] }[] }>('resolve'),
    autolinking<{ dependencies: Record<string, { platforms: { android: Sources } }> }>('react-native-config'),
  ]);
  const libraries = [
    ...modules.flatMap(({ projects }) => projects),
    ...Object.values(dependencies).map(({ platforms }) => platforms.android),
  ];
  // A library needs no manifest.
  return Promise.all(
    libraries.map(({ sourceDir }) => readFile(path.join(sourceDir, MANIFEST), 'utf8').catch(() => '')),
  );
}

// The app's manifest is checked together with those of the libraries, because a removal in the app
// must cancel a library's request. All faults are reported in one error.
command(async () => {
  const [app, libraries] = await Promise.all([generateAppManifest(), libraryManifests()]);
  const faults = permissionFaults([app, ...libraries]);
  if (faults.length) throw new Error(faults.join('\n'));
});
