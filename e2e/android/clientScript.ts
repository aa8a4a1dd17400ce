/*
 * Compiles the two scripts that a client needs: the imitated native side, bundled from TypeScript,
 * and the Android bundle after textual patches. The patches redirect worklet calls to functions on
 * `globalThis`, which must exist when the patched code calls them. A patch without a match stops
 * the build, so a changed library is noticed at once.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { Script } from 'node:vm';
import { buildSync } from 'esbuild';
import { buildAndroidBundle } from '../../scripts/buildClient';

interface Patch {
  reason: string;
  /**
   * Has no `g` flag, so `test` keeps no position between calls and `replace` changes the first
   * match only.
   */
  place: RegExp;
  /** As in `String.replace`. */
  change: string;
}

/**
 * `$&` repeats the matched text, so a `return` placed after a function's opening brace makes the
 * old body unreachable: `function unregisterEventHandler(id) {` continues with `return
 * globalThis.removeWorkletListener(id);`.
 */
const PATCHES: readonly Patch[] = [
  {
    reason: 'Tests open pages by their route.',
    place: /\bmasterNavigator = (?=new |\(0, )/,
    change: '$&globalThis.masterNavigator = ',
  },
  // On a phone, worklets run in a second engine. Here they are functions of the client's own context.
  {
    reason: 'Both engines share these values, which one context needs not.',
    place: /(\bmakeMutable = ).*SHOULD_BE_USE_WEB \? makeMutableWeb : makeMutableNative;/,
    change: '$1makeMutableWeb;',
  },
  {
    reason: 'Sends a worklet to the other engine.',
    place: /function enqueueUI\(worklet, args, resolve, reject\) \{/,
    change: '$& return globalThis.runWorklet(worklet, args);',
  },
  {
    reason: 'Lets a worklet listen to events of a view.',
    place: /function registerEventHandler\(eventHandler, eventName, emitterReactTag = -1\) \{/,
    change: '$& return globalThis.addWorkletListener(eventHandler, eventName, emitterReactTag);',
  },
  {
    reason: 'Ends that.',
    place: /function unregisterEventHandler\(id\) \{/,
    change: '$& return globalThis.removeWorkletListener(id);',
  },
  {
    reason: 'Does nothing outside the other engine.',
    place: /(var dispatchCommandNative = function \(animatedRef, commandName, args = \[\]\) \{\s*if \()[^)]+/,
    change: '$1false',
  },
];

function applyPatches(bundle: string): string {
  // Each patch works on the result of those before it.
  return PATCHES.reduce((code, { reason, place, change }) => {
    if (!place.test(code)) throw new Error(`The Android bundle has no match for ${place} ("${reason}").`);
    return code.replace(place, change);
  }, bundle);
}

/** The imitated native side as one script. Its value is the `nativeSide` of `native/main.ts`. */
function bundleNativeSide(): string {
  const { outputFiles } = buildSync({
    entryPoints: [path.join(__dirname, 'native', 'main.ts')],
    bundle: true,
    write: false,
    format: 'iife',
    globalName: 'native',
    target: 'es2022',
  });
  // The bundle declares `native` as a variable. The function around it keeps that name out of the
  // context's globals and makes `nativeSide` the value of the script.
  return `(() => { ${outputFiles[0]!.text}\nreturn native.nativeSide; })()`;
}

interface ClientScripts {
  native: Script;
  client: Script;
}

/**
 * Holds the promise rather than its result, so callers that come during the build share it.
 */
let scripts: Promise<ClientScripts> | undefined;

async function compile(): Promise<ClientScripts> {
  const bundle = readFileSync(await buildAndroidBundle(), 'utf8');
  return {
    native: new Script(bundleNativeSide(), { filename: 'native.js' }),
    client: new Script(applyPatches(bundle), { filename: 'client.js' }),
  };
}

/** Compiled once for all phones of a process. */
export function clientScripts(): Promise<ClientScripts> {
  scripts ??= compile();
  return scripts;
}
