const { createHash } = require('node:crypto');
const path = require('node:path');

/** The modules that run when `module` is imported, itself included. */
function staticImports(graph, module) {
  const found = new Set([module]);
  for (const { dependencies } of found) {
    for (const { absolutePath, data } of dependencies.values()) {
      if (absolutePath && !data.data.asyncType) found.add(graph.dependencies.get(absolutePath));
    }
  }
  return [...found];
}

/** The modules that are imported with `import()`. */
function lazyModules(graph) {
  const imports = [...graph.dependencies.values()].flatMap(({ dependencies }) => [...dependencies.values()]);
  const lazy = imports.filter(({ absolutePath, data }) => absolutePath && data.data.asyncType === 'async');
  return [...new Set(lazy.map(({ absolutePath }) => graph.dependencies.get(absolutePath)))];
}

/**
 * Expo puts whatever two lazy chunks share into one common chunk, which the page loads up front. This wraps its
 * serializer so that the page gets a small manifest instead, from which `asyncRequire.js` loads that chunk on demand.
 */
function deferCommonChunk(serialize) {
  const serializer = async (entryPoint, preModules, graph, options) => {
    const output = await serialize(entryPoint, preModules, graph, options);
    const common = output.artifacts?.find(
      ({ type, filename }) => type === 'js' && /\/__common-/.test(filename),
    );
    if (!common) return output;

    const commonPaths = new Set(common.metadata.modulePaths);
    const neededBy = lazyModules(graph)
      .filter((module) => staticImports(graph, module).some((imported) => commonPaths.has(imported.path)))
      .map((module) => options.createModuleId(module.path, { platform: 'web', environment: 'client' }));
    const source = `globalThis.commonChunk=${JSON.stringify({ url: `/${common.filename}`, neededBy })};`;
    const hash = createHash('md5').update(source).digest('hex');
    const filename = path.posix.join(path.posix.dirname(common.filename), `__manifest-${hash}.js`);

    common.metadata.isAsync = true;
    for (const { metadata } of output.artifacts) {
      metadata.requires &&= metadata.requires.map((name) => (name === common.filename ? filename : name));
    }
    output.artifacts.push({ type: 'js', filename, originFilename: filename, metadata: {}, source });
    return output;
  };
  // Expo recognises its own serializer by these properties.
  return Object.assign(serializer, serialize);
}

module.exports = { deferCommonChunk };
