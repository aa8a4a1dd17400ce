const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { FileStore } = require('metro-cache');

const config = getDefaultConfig(__dirname);

// Each checkout keeps its own cache, so that several can build at once.
config.cacheStores = [new FileStore({ root: path.join(__dirname, '.cache', 'metro') })];
// The address of the service stands in the built files: another one must not find those of the last build.
config.cacheVersion = JSON.stringify(
  Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_')),
);
config.resolver.assetExts.push('wasm');

// A phone's bundle is one file. Libraries load their parts on first use there, which halves what runs before the
// first screen. The client's own files keep their order: some of them register services as they load.
const ownFiles = new Proxy({}, { has: (_, file) => !file.split(path.sep).includes('node_modules') });
config.transformer.getTransformOptions = async (_, { platform }) => ({
  transform: {
    experimentalImportSupport: true,
    inlineRequires: platform === 'android' && { blockList: ownFiles },
  },
});

// The measurements build the client with an entry of their own around it.
const { CLIENT_ENTRY = 'index.ts' } = process.env;
const tslib = path.join(__dirname, 'node_modules', 'tslib', 'tslib.es6.js');
const browserStore = path.join(__dirname, 'packages', 'platform', 'database', 'browserStore.js');
config.resolver.resolveRequest = (context, name, platform) => {
  if (name === './index.ts') return { type: 'sourceFile', filePath: path.join(__dirname, CLIENT_ENTRY) };
  if (name === 'tslib') return { type: 'sourceFile', filePath: tslib };
  // The ORM names every driver it knows; this one is only used by tests.
  if (name === 'sql.js') return { type: 'empty' };
  if (name === './wa-sqlite/AccessHandlePoolVFS') return { type: 'sourceFile', filePath: browserStore };
  return context.resolveRequest(context, name, platform);
};

module.exports = config;
