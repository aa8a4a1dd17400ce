import { readFile } from 'node:fs/promises';
import path from 'node:path';
import { Script } from 'node:vm';
import { buildSync } from 'esbuild';
import { buildAndroidBundle } from '../../scripts/buildClient';

/** A change of the bundle's text. */
interface Patch {
  reason: string;
  place: RegExp;
  /** As in `String.replace`. */
  change: string;
}

const PATCHES: readonly Patch[] = [
  {
    reason: 'Tests open pages through this navigator, which needs to be a global.',
    place: /\bmasterNavigator = (?=new |\(0, )/,
    change: '$&globalThis.masterNavigator = ',
  },
  // On a phone, worklets run in a second engine. Here they are functions of the client's own context.
  {
    reason: 'Values that both engines would share are plain values in one.',
    place: /(\bmakeMutable = ).*SHOULD_BE_USE_WEB \? makeMutableWeb : makeMutableNative;/,
    change: '$1makeMutableWeb;',
  },
  {
    reason: 'Worklets and their values need no copy for another engine.',
    place: /function createSerializable\(value, shouldPersistRemote = false, depth = 0\) \{/,
    change: '$& return value;',
  },
  {
    reason: 'The function would do nothing outside the second engine.',
    place: /(var dispatchCommandNative = function \(animatedRef, commandName, args = \[\]\) \{\s*if \()[^)]+/,
    change: '$1false',
  },
];

function applyPatches(bundle: string): string {
  return PATCHES.reduce((code, { reason, place, change }) => {
    if (!place.test(code)) throw new Error(`The Android bundle has no match for ${place} ("${reason}").`);
    return code.replace(place, change);
  }, bundle);
}

let native: Script | undefined;
let client: Promise<Script> | undefined;

/** The imitated native side, bundled. Its value is the `nativeSide` of `native/main.ts`. */
export function nativeScript(): Script {
  if (native) return native;
  const { outputFiles } = buildSync({
    entryPoints: [path.join(__dirname, 'native', 'main.ts')],
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'native',
    target: 'es2022',
  });
  const code = `(() => { ${outputFiles[0]!.text}\nreturn native.nativeSide; })()`;
  native = new Script(code, { filename: 'native.js' });
  return native;
}

async function compileClient(): Promise<Script> {
  const bundle = await readFile(await buildAndroidBundle(), 'utf8');
  return new Script(applyPatches(bundle), { filename: 'client.js' });
}

/** The Android bundle, compiled once for all phones of a process. */
export function clientScript(): Promise<Script> {
  client ??= compileClient();
  return client;
}
