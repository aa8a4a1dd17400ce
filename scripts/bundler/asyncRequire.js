// What `import()` is compiled to: Expo's implementation, preceded by loading the common chunk if the module needs it.
const expoAsyncRequire = require('expo/internal/async-require-module');

function asyncRequire(moduleId, paths, name) {
  // Only an exported web client has this manifest; see `deferCommonChunk.js`.
  const { commonChunk } = globalThis;
  if (!commonChunk?.neededBy.includes(moduleId)) return expoAsyncRequire(moduleId, paths, name);

  const load = globalThis[`${__METRO_GLOBAL_PREFIX__}__loadBundleAsync`];
  const ownChunk = paths?.[moduleId];
  return Promise.all([load(commonChunk.url), ownChunk && load(ownChunk)]).then(() =>
    expoAsyncRequire(moduleId, paths, name),
  );
}

module.exports = Object.assign(asyncRequire, expoAsyncRequire);
