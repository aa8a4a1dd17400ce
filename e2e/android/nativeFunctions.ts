import { existsSync, readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

type NamesByModule = Record<string, string[]>;

/** What the installed native modules offer on Android. */
export interface NativeFunctions {
  expo: NamesByModule;
  /** Only of modules that are written for React Native's old interface. The others have a typed one. */
  reactNative: NamesByModule;
  /** The properties of Expo's views, by module. */
  viewProps: NamesByModule;
}

const MODULES = path.resolve(__dirname, '..', '..', 'node_modules');
const NO_SOURCES = /^(test|androidTest|node_modules|build|ios|oldarch)$/;

const EXPO_NAME = /\bName\((?:"(\w+)"|(\w+))\)/;
const EXPO_MEMBERS = [
  /\b(?:(?:Static)?(?:Async)?Function|Property|Constant|Events)(?:<[^(]*>)?\(\s*"(\w+)"/g,
  /\bClass(?:<[^(]*>)?\(\s*"(\w+)"/g,
  /\bClass(?:<[^(]*>)?\(\s*(\w+)::class/g,
  // Constants may come in a map.
  /"(\w+)"\s+to\b/g,
];
const EXPO_PROP = /\bProp(?:<[^(]*>)?\(\s*"(\w+)"/g;

const OLD_CLASS = /\bextends\s+ReactContextBaseJavaModule\b/;
const OLD_NAME = /\bgetName\(\)\s*\{\s*return\s+(?:"(\w+)"|(\w+));/;
const OLD_METHOD = /@ReactMethod\b(?:\([^)]*\))?\s+(?:@\w+(?:\([^)]*\))?\s+)*public\s+\w+\s+(\w+)\(/g;

function* sourcesIn(folder: string): Generator<string> {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    if (NO_SOURCES.test(entry.name)) continue;
    const file = path.join(folder, entry.name);
    if (entry.isDirectory()) yield* sourcesIn(file);
    else if (/\.(kt|java)$/.test(entry.name)) yield readFileSync(file, 'utf8');
  }
}

const packages = () =>
  readdirSync(MODULES).flatMap((name) =>
    name.startsWith('@')
      ? readdirSync(path.join(MODULES, name)).map((each) => path.join(name, each))
      : [name],
  );

const namesIn = (source: string, patterns: readonly RegExp[]) =>
  patterns.flatMap((pattern) => [...source.matchAll(pattern)].map(([, name]) => name!));

function add(all: NamesByModule, module: string, names: readonly string[]): void {
  all[module] = [...(all[module] ?? []), ...names];
}

/** The name of the module in a file, which is a text or a constant. */
function moduleNameIn(source: string, pattern: RegExp): string | undefined {
  const [, name, constant] = pattern.exec(source) ?? [];
  return name ?? new RegExp(`\\b${constant}\\s*=\\s*"(\\w+)"`).exec(source)?.[1];
}

/** Reads the functions from the Android sources of the installed packages. */
export function readNativeFunctions(): NativeFunctions {
  const found: NativeFunctions = { expo: {}, reactNative: {}, viewProps: {} };
  const folders = packages().map((name) => path.join(MODULES, name, 'android'));
  for (const folder of folders.filter(existsSync)) {
    for (const source of sourcesIn(folder)) {
      const expoModule = moduleNameIn(source, EXPO_NAME);
      if (expoModule) {
        add(found.expo, expoModule, namesIn(source, EXPO_MEMBERS));
        add(found.viewProps, expoModule, namesIn(source, [EXPO_PROP]));
      }
      const oldModule = OLD_CLASS.test(source) && moduleNameIn(source, OLD_NAME);
      const methods = oldModule ? namesIn(source, [OLD_METHOD]) : [];
      if (oldModule && methods.length) add(found.reactNative, oldModule, methods);
    }
  }
  return found;
}
