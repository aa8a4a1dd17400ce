const { existsSync } = require('node:fs');
const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { FileStore } = require('metro-cache');
const { deferCommonChunk } = require('./scripts/bundler/deferCommonChunk');
const { parseJsonChunks } = require('./scripts/bundler/parseJsonChunks');

const config = getDefaultConfig(__dirname);

// Each checkout keeps its own cache, so that several can build at once.
config.cacheStores = [new FileStore({ root: path.join(__dirname, '.cache', 'metro') })];
// The service URL is inlined into the output, so changing it must invalidate the cache.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_')),
);
config.resolver.assetExts.push('wasm');

// The Android bundle is one file. Inline requires for libraries halve the code that runs before the first screen. Our
// own modules keep their load order, because some register services when they load.
const ownFiles = new Proxy({}, { has: (_, file) => !file.split(path.sep).includes('node_modules') });
config.transformer.getTransformOptions = async (_, { platform }) => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: platform === 'android' && { blockList: ownFiles },
  },
});

config.serializer.customSerializer = parseJsonChunks(deferCommonChunk(config.serializer.customSerializer));
config.transformer.asyncRequireModulePath = require.resolve('./scripts/bundler/asyncRequire');

// The benchmarks build the client with their own entry point.
const { CLIENT_ENTRY = 'index.ts' } = process.env;
const tslib = path.join(__dirname, 'node_modules', 'tslib', 'tslib.es6.js');
// Modules of libraries that ours replace in the browser: see docs/guides/libraries.md.
const REPLACED_MODULES = {
  '@react-navigation/bottom-tabs/lib/module/views/ScreenFallback.js': 'scripts/bundler/TabScreen.js',
  '@react-navigation/stack/lib/module/views/InteractionManager.js': 'scripts/bundler/InteractionManager.js',
  '@react-navigation/stack/lib/module/views/Stack/CardContent.js': 'scripts/bundler/CardContent.js',
  '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web.js': 'scripts/bundler/measureLayout.js',
  '@shopify/flash-list/dist/utils/AverageWindow.js': 'scripts/bundler/AverageWindow.js',
  'expo-image/src/web/AnimationManager.tsx': 'scripts/bundler/AnimationManager.js',
  'expo-image/src/web/useSourceSelection.ts': 'scripts/bundler/useSourceSelection.js',
  'expo-sqlite/web/wa-sqlite/AccessHandlePoolVFS.js': 'packages/platform/database/browserStore.js',
  'react-native-web/dist/exports/Pressable/index.js': 'scripts/bundler/Pressable.js',
  'react-native-web/dist/exports/createElement/index.js': 'scripts/bundler/createElement.js',
  'react-native-web/dist/modules/useElementLayout/index.js': 'scripts/bundler/useElementLayout.js',
  'react-native-web/dist/modules/usePlatformMethods/index.js': 'scripts/bundler/usePlatformMethods.js',
  'react-native-web/dist/modules/useResponderEvents/index.js': 'scripts/bundler/useResponderEvents.js',
  'react-native-web/dist/vendor/react-native/Animated/nodes/AnimatedProps.js':
    'scripts/bundler/AnimatedProps.js',
};
const replacements = new Map(
  Object.entries(REPLACED_MODULES).map(([library, own]) => {
    const file = path.join(__dirname, 'node_modules', library);
    if (!existsSync(file)) {
      throw new Error(`${library}, which ${own} replaces, is gone. See docs/guides/libraries.md.`);
    }
    return [file, path.join(__dirname, own)];
  }),
);
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === './index.ts') return { type: 'sourceFile', filePath: path.join(__dirname, CLIENT_ENTRY) };
  if (name === 'tslib') return { type: 'sourceFile', filePath: tslib };
  // TypeORM references all its drivers; this one is only used in tests.
  if (name === 'sql.js') return { type: 'empty' };
  const resolved = context.resolveRequest(context, name, platform);
  const replacement = platform === 'web' && replacements.get(resolved.filePath);
  // A replacement may use what it replaces.
  return replacement && replacement !== context.originModulePath
    ? { type: 'sourceFile', filePath: replacement }
    : resolved;
};

module.exports = config;
